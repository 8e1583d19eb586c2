using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling on the way through an area: its picture and its level, or a tick.</summary>
public sealed partial class ProgressBarHatchling : Component
{
    public int HatchlingLevel => 0;

    /// <summary>None: the next one that comes by level.</summary>
    public void SetHatchling(GameConfig.RoomHatchling? hatchling)
    {
    }

    public void SetLevel(int level)
    {
    }

    public void SetComplete()
    {
    }

    public void AnimateTick()
    {
    }
}
