using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The bar with the player's counters above the island; popups show or hide it while they are up.</summary>
public sealed class IslandStatusBar : Component, IStatusBar
{
    private readonly Stack<(bool IsActive, int Place, bool IsSuspended)> m_states = new();

    public static Template Template { get; } = new("IslandStatusBar", bar =>
    {
        bar.FillTop(160);
        bar.Add<IslandStatusBar>();
    }, isRect: true);

    /// <summary>While set, the counters don't follow the inventory.</summary>
    public bool CounterUpdateSuspended { get; set; }

    public int PushedStates => m_states.Count;

    public void PushState() => m_states.Push((Object.ActiveSelf, Object.SiblingIndex, CounterUpdateSuspended));

    public void PopState()
    {
        if (!m_states.TryPop(out var state))
            return;
        Object.SetActive(state.IsActive);
        Object.SiblingIndex = state.Place;
        CounterUpdateSuspended = state.IsSuspended;
    }

    void IPopupCompanion.OnAllPopupsClosing() => CounterUpdateSuspended = false;
}
