using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Hatchlings;

/// <summary>Tells players from before there were sewing tokens what these are, and gives them some.</summary>
public sealed partial class PopupCraftingInfo : PopupBase
{
    public void Open(GachaTokenConsumeResponse compensation)
    {
    }
}
