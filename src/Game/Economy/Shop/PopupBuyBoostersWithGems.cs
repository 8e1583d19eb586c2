using System.Globalization;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Offers a pack of one booster for gems. It takes and gives nothing itself; whoever asked does.</summary>
public sealed partial class PopupBuyBoostersWithGems : PopupBase
{
    public const int PackSize = 3;

    private int m_gemAmount;
    private ItemTypes m_boosterType;
    private Action? m_onAccept;
    private Action? m_onReject;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    /// <summary>The answer comes once it has closed. A booster without a price isn't for sale.</summary>
    public void Open(int gemAmount, ItemTypes boosterType, Action? onAccept, Action? onReject = null)
    {
        if (gemAmount < 0)
        {
            Log.Error($"PopupBuyBoostersWithGems :: {boosterType} has no price");
            onReject?.Invoke();
            return;
        }

        (m_gemAmount, m_boosterType, m_onAccept, m_onReject) = (gemAmount, boosterType, onAccept, onReject);
        Open();
    }

    public void OnAccept()
    {
        if (!IsOpened)
            return;
        bool isInLevel = LevelManager.Instance != null;
        string entryPoint = isInLevel ? "level_boost" : "map_boost";
        PopupShop.OfferToBuyGemsIfNecessary(entryPoint, m_gemAmount, () =>
        {
            // The shop has closed since, and so may this popup.
            if (!IsOpened)
                return;
            Report(entryPoint, isInLevel ? "boost_inlevel" : "boost_prelevel");
            Answer(m_onAccept);
        });
    }

    public void OnReject()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        Answer(m_onReject);
    }

    public override void OnBackButtonPress() => OnReject();

    public override void DebugOpen() => DebugOpen(ItemTypes.BoosterHulvar);

    public void DebugOpen(ItemTypes boosterType) => Open(100, boosterType, null);

    protected override void UpdateView()
    {
        base.UpdateView();
        ShowBooster();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        // In a level there is none to be seen, and nobody knows by heart how many gems they have.
        PopupManager.Instance!.ShowStatusBar();
        PopupManager.Instance.BringStatusBarToFront();
        StatusBar.PresetMinimal();
        StatusBar.UpdateWithoutAnimation(forceUpdate: true);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
    }

    private static string Text(int amount) => amount.ToString(CultureInfo.InvariantCulture);

    private void Report(string entryPoint, string place)
    {
        int amount = GameConfig.GetBoosterInitialCount(m_boosterType);
        string booster = GameAnalytics.BoosterTypeToAnalyticsString(m_boosterType);
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = m_gemAmount, amountItem = amount,
            action = "purchase_boost", actionSub1 = entryPoint, actionSub2 = booster,
        });
        GameAnalytics.ItemGain(new GameAnalytics.ItemGainParams { amount = amount, action = "purchase", actionSub1 = place, actionSub2 = booster });
    }

    private void Answer(Action? callback)
    {
        // A second answer would take the place of the first one's callback.
        if (IsClosing)
            return;
        Close(callback);
        m_onAccept = m_onReject = null;
    }
}
