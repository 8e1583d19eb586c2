using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The numbers wait for rewards that still fly. Once the last one who holds them lets go, they count to what the player has.</summary>
public sealed partial class IslandStatusBar
{
    private readonly List<CounterHold> m_holds = [];
    private bool m_isHeldForNextScreen;

    /// <summary>
    /// Whether the counters don't follow the inventory. It is set only by a screen that leaves it to another one to let go; everybody else
    /// uses <see cref="HoldCounters"/>.
    /// </summary>
    public bool CounterUpdateSuspended
    {
        get => m_isHeldForNextScreen || m_holds.Count > 0;
        set
        {
            bool wasHeld = CounterUpdateSuspended;
            m_isHeldForNextScreen = value;
            CatchUp(wasHeld);
        }
    }

    public CounterHold HoldCounters()
    {
        var hold = new CounterHold(this);
        m_holds.Add(hold);
        return hold;
    }

    internal void LetGo(CounterHold hold) => CatchUp(m_holds.Remove(hold));

    /// <summary>Whoever still waits for something was cut short.</summary>
    void IPopupCompanion.OnAllPopupsClosing()
    {
        bool wasHeld = CounterUpdateSuspended;
        m_holds.Clear();
        m_isHeldForNextScreen = false;
        CatchUp(wasHeld);
    }

    private void CatchUp(bool wasHeld)
    {
        if (!wasHeld || CounterUpdateSuspended || !IsAlive || !HasPlayer)
            return;
        m_coinsCounter.ActualAmount = Inventory.Instance!.GetBirdCoins();
        m_gemsCounter.ActualAmount = Inventory.Instance.GetHardCoins();
        m_craftCounter.ActualAmount = Inventory.Instance.GetCraftingToken();
        m_actualOutfitBonusAmount = ReadOutfitBonus();
        ReadUnlimitedLivesEnd();
    }
}
