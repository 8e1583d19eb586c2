using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A league is over: what the player's place has brought them. Then they see in which league they go on.</summary>
public sealed partial class PopupLeagueClaim : PopupRewards
{
    private const int KnownHatchlings = 20;

    private string m_campaignId = "";
    private bool m_isPeak;
    private bool m_isDebugClaim;
    private bool m_isCounted;
    private int m_debugRank;
    private ClaimLeagueResponse? m_lastResponse;

    /// <param name="response">What is shown; without one, the server is asked for the gifts of this league.</param>
    public void UpdateModel(string campaignId, bool isPeak, ClaimLeagueResponse? response, bool isDebugClaim) =>
        (m_campaignId, m_isPeak, m_lastResponse, m_isDebugClaim) = (campaignId, isPeak, response, isDebugClaim);

    public int GetRank() => m_isDebugClaim ? m_debugRank : m_lastResponse?.rank ?? 0;

    /// <summary>Before the answer there is nothing to claim, and the popup waits.</summary>
    public override void OnButtonClaim() => Rows.Claim(() => Close(ShowNextLeague));

    public override void DebugOpen()
    {
        (m_isDebugClaim, m_debugRank, m_lastResponse) = (true, 1, null);
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        foreach (var hatchling in m_hatchlings)
            hatchling.SetHatchling(IslandData.Instance!.GetRandomHatchlingInfo(KnownHatchlings), (OutfitInfo?)null);
        if (m_lastResponse != null)
            ShowRewardsView(m_lastResponse.giftItems);
        else
            ClaimLeaderboard();
    }

    private void ClaimLeaderboard()
    {
        ShowWaiting(true);
        if (m_isDebugClaim)
        {
            Object.Delay(1, () => HandleAnswer(GameRequestError.NoError, new ClaimLeagueResponse { giftItems = [.. LeagueExhibit.Gifts] }));
            return;
        }

        var progress = GameProgress.Instance!;
        if (progress.UntoldLeague.League != m_campaignId)
            progress.UntoldLeague = (m_campaignId, Guid.NewGuid());
        // The answer was lost, and another one has brought the gifts without a word.
        m_isCounted = !progress.GetUnclaimedCampaignIds().Contains(m_campaignId);
        GameClient.Instance!.ClaimLeague(m_campaignId, HandleAnswer);
    }

    private void HandleAnswer(GameRequestError error, ClaimLeagueResponse? response)
    {
        if (!IsAlive)
            return;
        m_lastResponse = error == GameRequestError.NoError ? response : null;
        if (m_lastResponse is not { } answer)
        {
            PopupManager.Instance!.StartRoutine(CoShowErrorAndClose());
            return;
        }

        // The place brings nothing, or another device has shown what it brought.
        if (answer is not { errorMsg: "" or null, giftItems.Length: > 0 })
        {
            NoteTold();
            Close(null);
            return;
        }

        GameAnalytics.LogRewards(answer.giftItems, "league_claim");
        GameProgress.Instance!.SetLastClaimedCampaignId(m_campaignId);
        if (m_isCounted)
            PopupManager.Instance!.StatusBar.ShowBefore(answer.giftItems);
        ShowRewardsView(answer.giftItems);
    }

    /// <summary>The gifts stay the player's: the league is offered again at the next arrival.</summary>
    private IEnumerator CoShowErrorAndClose()
    {
        yield return Wait.Seconds(1);
        Close(static () => PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_LEAGUE_GIFTS_DESCRIPTION", "TID_LEAGUE_ERROR_TITLE", showCustomerId: true));
    }

    private void ShowRewardsView(GachaGiftItem[] gifts)
    {
        ShowWaiting(false);
        m_rewardsDescription.SetText("TID_LEAGUE_EVENT_OVER", GetRank());
        Rows.Show(gifts);
    }

    private void NoteTold()
    {
        if (GameProgress.Instance!.UntoldLeague.League == m_campaignId)
            GameProgress.Instance.UntoldLeague = ("", Guid.Empty);
    }

    private void ShowNextLeague()
    {
        NoteTold();
        if (m_isPeak || m_lastResponse is not { } answer || PopupManager.Instance!.GetPopup<PopupListOfLeagues>() is not { } list)
            return;
        list.SetData(answer.prevLeague, answer.prevLeague.CompareTo(answer.league) switch
        {
            < 0 => PopupListOfLeagues.Mode.Promote,
            > 0 => PopupListOfLeagues.Mode.Demote,
            _ => PopupListOfLeagues.Mode.Stay,
        }, PopupListOfLeagues.ButtonMode.Continue);
        list.Open();
    }
}
