using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>What happens when the player comes home: what was earned is shown, then the popups that wait, one after another.</summary>
public sealed partial class IslandEntryEvents : Component
{
    /// <summary>The player has tapped during the arrival, which hurries up.</summary>
    public static bool FastForwardTapped
    {
        get => World.Current.Slot<Hurry>().IsTapped;
        set => World.Current.Slot<Hurry>().IsTapped = value;
    }

    public IEnumerator RunEvents()
    {
        yield break;
    }

    /// <summary>The player has come from another room.</summary>
    public void OnEnteringRoom()
    {
    }

    private sealed class Hurry
    {
        public bool IsTapped;
    }
}
