using System.Collections;
using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>How hatchlings move in and are dressed. It sits on the island menus' object, so that a change of rooms doesn't end it.</summary>
public sealed partial class HatchlingFlows : Component
{
    public static HatchlingFlows? Instance => null;

    /// <summary>Brings a hatchling into its room; one that lives there already earns a key instead.</summary>
    public void InviteHatchling(string hatchlingId)
    {
    }

    /// <summary>Taps on the island's hatchlings do nothing until <see cref="UnblockTapping"/>.</summary>
    public void BlockTapping()
    {
    }

    public void UnblockTapping()
    {
    }

    /// <summary>The player wants to dress it.</summary>
    public void OnHatchlingTapped(HatchlingBT hatchling)
    {
    }

    public void OpenGachaScreenFromOutfitView()
    {
    }

    public void ViewHatchlingInNest(string hatchlingId)
    {
    }

    /// <summary>The letter that invites into the next area, for a room that is complete already.</summary>
    public IEnumerator InviteArea()
    {
        yield break;
    }

    public void CreateFlyingGachaToken(Inventory.ItemTypes gachaType)
    {
    }
}
