using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Competitions;

/// <summary>A new league welcomes the player with a gift: a key that is opened at once.</summary>
public sealed partial class PopupLeagueWelcomeReward : PopupBase
{
    private bool m_isDebugClaim;
    private GachaTokenConsumeResponse? m_lastResponse;
    private CounterHold? m_counters;

    public bool ActionInProgress => m_rewards.ActionInProgress;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    private static Inventory Inventory => Inventory.Instance!;

    public void UpdateModel(string campaignId, bool isDebugClaim) => (m_lastResponse, m_isDebugClaim) = (null, isDebugClaim);

    public void OnButtonClaim() => m_rewards.Claim(Close);

    public override void OnBackButtonPress()
    {
    }

    public override void DebugOpen()
    {
        m_isDebugClaim = true;
        Open();
    }

    protected override void UpdateView()
    {
        ShowWaiting(true);
        base.UpdateView();
    }

    protected override void OnEnterOpening()
    {
        StatusBar.PushState();
        m_counters = StatusBar.HoldCounters();
        base.OnEnterOpening();
        StatusBar.PresetDefault();
        StatusBar.GemShopButton.Object.SetActive(false);
        StartRoutine(CoReward());
    }

    protected override void OnEnterClosing()
    {
        StatusBar.PopState();
        m_counters?.Dispose();
        base.OnEnterClosing();
    }

    protected override void OnEnterClosed()
    {
        m_rewards.Clear();
        base.OnEnterClosed();
    }

    /// <summary>A key that is left from a try that failed is opened before another is taken.</summary>
    private IEnumerator CoReward()
    {
        if (m_isDebugClaim)
        {
            yield return Wait.Seconds(1);
            ShowRewards(new GachaTokenConsumeResponse { giftItems = [.. LeagueExhibit.Gifts] });
            yield break;
        }

        if (Inventory.GetGachaTokens(ItemTypes.LeagueWelcomeToken) < 1)
            Inventory.ApplyOperation(new Inventory.OperationAddItem(ItemTypes.LeagueWelcomeToken, "", 1));
        GameRequestError? acknowledged = null;
        GameClient.Instance!.PlayerStatus((error, _) => acknowledged = error, false, "LeagueRewardConsume");
        while (acknowledged == null)
            yield return null;
        if (acknowledged != GameRequestError.NoError || Inventory.GetGachaTokens(ItemTypes.LeagueWelcomeToken) < 1)
        {
            m_counters?.Dispose();
            yield return Wait.Seconds(1);
            Close();
            yield break;
        }

        string? league = LeagueCycleManager.Instance?.CurrentLeagueInfo?.id;
        (GameRequestError Error, GachaTokenConsumeResponse? Response)? answer = null;
        GameClient.Instance.ConsumeGachaToken(false, ItemTypes.LeagueWelcomeToken, (error, response) => answer = (error, response));
        while (answer == null)
            yield return null;
        if (answer is not { Error: GameRequestError.NoError, Response: { errorMsg: "" or null } opened })
        {
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_GACHA_ERROR_DESCRIPTION_2", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
            yield return Wait.Seconds(1);
            Close();
            yield break;
        }

        if (league != null)
            GameProgress.Instance!.SetLeagueRewardConsumed(league);
        else
            Log.Error("Campaign not active in gamemanager, should be!");
        GameAnalytics.LogRewards(opened.giftItems, "league_welcome");
        ShowRewards(opened);
    }

    private void ShowRewards(GachaTokenConsumeResponse opened)
    {
        m_lastResponse = opened;
        ShowWaiting(false);
        m_rewards.Show(opened.giftItems);
    }
}
