using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling that can't be invited yet, and what is missing.</summary>
public sealed partial class PopupItemIsLocked : PopupBase
{
    public void Open(HatchlingInfo hatchling, int unlockLevel, int currentLevel)
    {
    }
}
