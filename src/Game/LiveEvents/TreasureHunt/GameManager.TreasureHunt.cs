namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>-1 while the hunt doesn't run.</summary>
    public int CurrentTreasureHuntStreak { get; set; } = -1;
}
