namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>-1 while the hunt doesn't run.</summary>
    public int CurrentTreasureHuntStreak { get; set; } = -1;

    /// <summary>Those that the last level has brought; the island shows how they arrive.</summary>
    public int CollectedTreasureHuntDice { get; set; }
}
