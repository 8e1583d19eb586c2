using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling on a screen, dressed in one of its outfits.</summary>
public sealed partial class SkeletonHatchlingGraphic : Component
{
    public void SetHatchling(HatchlingInfo hatchling, string? outfitId) { }

    public void SetAnimation(int track, string name, bool isLooping) { }

    public void Idle() { }

    public void IdleNoLoop() { }
}
