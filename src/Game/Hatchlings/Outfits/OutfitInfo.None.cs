namespace Plumora.Game.Hatchlings;

public sealed partial class OutfitInfo
{
    /// <summary>Stands wherever an outfit's id is expected for a hatchling that wears nothing.</summary>
    public const string None = "<NO_OUTFIT>";
}
