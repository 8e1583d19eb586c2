using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class UIUtils
{
    /// <summary>Whether the mouse, or the first touch, is over a part of the interface: the world below then ignores it.</summary>
    public static bool IsPointerOverUI => PointerRouter.Current.IsOverInterface;
}
