using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Competitions;

/// <summary>
/// Hands over what a competition has brought: the gift for joining it, or what the final place is worth. All of it is the player's before
/// this opens; here they see it fly home.
/// </summary>
public abstract partial class PopupCompetitionReward : PopupBase
{
    private CounterHold? m_counters;

    public bool ActionInProgress => m_rows.ActionInProgress;

    protected GachaGiftItem[] Rewards { get; private set; } = [];

    protected static GachaGiftItem[] Samples =>
    [
        Sample(ItemTypes.HardCoin, 1), Sample(ItemTypes.PreGameBoosterPyrraVexelThudra, 1),
        Sample(ItemTypes.UnlimitedLives, 120), Sample(ItemTypes.PreGameBoosterPyrraVexelThudraTemp, 30),
    ];

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    /// <summary>Ends when the player has taken everything.</summary>
    public static IEnumerator CoShow<T>(Action<T> fill) where T : PopupCompetitionReward
    {
        if (PopupManager.Instance!.GetPopup<T>() is not { } popup)
            yield break;
        fill(popup);
        popup.Open();
        while (popup is { IsAlive: true, IsClosed: false })
            yield return null;
    }

    /// <summary>For the next opening.</summary>
    public void UpdateModel(GachaGiftItem[] rewards) => Rewards = rewards;

    public void OnButtonClaim()
    {
        if (Rewards.Length > 0)
            m_rows.Claim(Close);
        else
            Close();
    }

    public override void OnBackButtonPress() => OnButtonClaim();

    public override void OnOverlayTapped() => OnButtonClaim();

    public override void DebugOpen()
    {
        UpdateModel(Samples);
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        UpdateDisplay();
    }

    /// <summary>A place without a prize leaves no gap where the rewards would be, and nothing to claim.</summary>
    protected virtual void UpdateDisplay()
    {
        m_rows.SetShown(Rewards.Length > 0);
        if (Rewards.Length > 0)
            m_rows.Show(Rewards);
    }

    protected override void OnEnterOpening()
    {
        StatusBar.PushState();
        m_counters = StatusBar.HoldCounters();
        base.OnEnterOpening();
        StatusBar.PresetDefault();
        StatusBar.GemShopButton.Object.SetActive(false);
    }

    protected override void OnEnterClosing()
    {
        StatusBar.PopState();
        m_counters?.Dispose();
        base.OnEnterClosing();
    }

    protected override void OnEnterClosed()
    {
        m_rows.Clear();
        base.OnEnterClosed();
    }

    private static GachaGiftItem Sample(ItemTypes type, int count) => new() { type = type, stringId = type.ToString(), count = count };
}
