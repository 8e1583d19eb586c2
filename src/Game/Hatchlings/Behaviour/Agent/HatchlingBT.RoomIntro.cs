namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingBT
{
    /// <summary>It tells of a room that is new to the player, or is about to.</summary>
    public bool IsTellingOfRoom => false;
}
