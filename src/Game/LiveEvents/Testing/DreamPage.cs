/*
 * Builds a debug page whose buttons drive the dream event and print its state into one shared
 * label, m_info. Build has to run first, because it creates that label and every other method
 * writes to it. The server steps go through Ask, which shows that it waits, then prints the error
 * or hands the answer to a callback. Refreshing reads what the local DreamLogic holds at that
 * moment, while the preview plays an unboxing of outcomes that the logic already knows and sends
 * no request itself.
 */
using System.Collections;
using System.Globalization;
using System.Text;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>How a dream stands and what it will still hold, and each step of it without its clouds.</summary>
internal sealed class DreamPage(DebugPanel panel, SceneObject page)
{
    /// <summary>
    /// Both the text that the input starts with and the number used when the typed text isn't a
    /// whole number.
    /// </summary>
    private const int UsualOutcomes = 99;

    private Label m_info = null!;

    /// <summary>
    /// Looked up anew at each use, so a manager or logic that comes or goes while the page is open
    /// is noticed. Null if either is missing.
    /// </summary>
    private static DreamLogic? Logic => MiniEventManager.Instance?.DreamLogic;

    public void Build()
    {
        panel.AddButton(page, "Open Dream Popup", static () => PopupManager.Instance!.GetPopup<PopupDreamEvent>()?.DebugOpen());
        m_info = DebugPanel.AddInfo(page, "unknown");
        m_info.FontSize = DebugPanel.InfoFontSize;
        Right("Refresh", RefreshDreamInfo);
        Right("Start dream", () => Ask<PlayerStatusResponse>((client, handler) => client.StartDream(handler), _ => RefreshDreamInfo()));
        Right("Continue dream", () =>
        {
            Logic?.ContinueDream(0);
            RefreshDreamInfo();
        });
        // A claim doesn't refresh the info: its gifts take the place of the state in the label
        // until another button writes there.
        Right("Claim dream", () => Ask<GachaTokenConsumeResponse>(
            (client, handler) => client.ClaimDreamRewards(handler), answer => m_info.Text = "Rewards:\n" + Lines(DreamLogic.FilterRewards(answer.giftItems))));
        Right("Give up dream", () => Ask<PlayerStatusResponse>((client, handler) => client.GiveUpDream(handler), _ => RefreshDreamInfo()));
        panel.AddSwitchedInput(page, "Preview rewards in outcomes", UsualOutcomes.ToString(CultureInfo.InvariantCulture), Preview);
    }

    /// <summary>
    /// Without a client nothing is sent and the label keeps its text. The callback succeeded runs
    /// only on NoError; any other error puts its name where "waiting.." stood.
    /// </summary>
    private void Ask<T>(Action<GameClient, Action<GameRequestError, T?>> send, Action<T> succeeded) where T : class
    {
        if (GameClient.Instance is not { } client)
            return;
        m_info.Text = "waiting..";
        send(client, (error, answer) =>
        {
            if (error == GameRequestError.NoError)
                succeeded(answer!);
            else
                m_info.Text = error.ToString();
        });
    }

    private void Preview(string text, bool isMerged)
    {
        // The pattern asks for both a logic and an entered session; reading GetOutcomes further
        // down without a null check leans on that.
        if (Logic is not { IsEntered: true } logic)
        {
            m_info.Text = "Dream event not active or session not started";
            return;
        }

        // Take copes with numbers out of range: 500 with 12 outcomes gives all 12, and 0 or a
        // negative number gives none. Text such as "abc" falls back to 99.
        int wanted = int.TryParse(text, CultureInfo.InvariantCulture, out int typed) ? typed : UsualOutcomes;
        PopupManager.Instance!.StartRoutine(CoShowDreamRewards([.. logic.GetOutcomes()!.Take(wanted)], isMerged));
    }

    /// <summary>Nothing of it is granted.</summary>
    private IEnumerator CoShowDreamRewards(DreamOutcome[] outcomes, bool isMerged)
    {
        // An outcome without a main reward is a nightmare, and OfType drops those nulls. The
        // difference of the two lengths therefore counts the nightmares: 10 outcomes with 8
        // rewards make 2.
        GachaGiftItem[] rewards = [.. outcomes.Select(static outcome => outcome.mainReward).OfType<GachaGiftItem>()];
        // Floors count from 0 in the outcomes and from 1 in the text, so a last floor of 6 reads
        // as 7. Without any outcome it reads as 1.
        m_info.Text = $"Floor reached: {(outcomes.LastOrDefault()?.floor ?? 0) + 1}\nNightmares encountered: {outcomes.Length - rewards.Length}\n"
            + $"Total cost: {outcomes.Sum(static outcome => outcome.costContinue)}\n\n\nNote: This is a preview.\nNo actions taken.";
        // With nothing but nightmares there is only the text, and the unboxer isn't touched.
        if (rewards.Length == 0)
            yield break;
        var unboxer = PopupManager.Instance!.ChestUnboxer;
        unboxer.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
        yield return unboxer.CoUnboxRewardsFast(isMerged ? DreamLogic.FilterRewards(rewards) : rewards, isChestWithLocks: true, playAudio: true, autoClaim: false);
        // Belongs to PrepareForUnboxing above; the yield holds it back until the unboxing has run
        // to its end.
        unboxer.Cleanup();
    }

    private void RefreshDreamInfo()
    {
        if (Logic is not { } logic)
        {
            m_info.Text = "no dream available";
            return;
        }

        // The two floor lines run in step: the third number after FloorT and the third after
        // FloorC describe the same floor. Types are printed as their enum numbers.
        var floors = logic.GetFloors();
        var text = new StringBuilder($"EventRunning: {MiniEventManager.Instance!.IsMiniEventTypeRunning(QuestConfig.MiniEventType.Tower)}\n")
            .Append($"CanEnter: {logic.CanEnter}\nEntered: {logic.IsEntered}\n")
            .Append("FloorT:").AppendJoin("", floors.Select(static floor => $" {(int)floor.floorType}"))
            .Append("\nFloorC:").AppendJoin("", floors.Select(static floor => $" {floor.choiceCount}")).Append('\n').Append(DebugPanel.Separator);
        if (logic.GetCurrentSession() is { } session)
        {
            text.Append($"Current floor: {logic.CurrentFloor}\nCurrent outcome: {logic.CurrentOutcome}\nAds left: {logic.AdsLeft}\nRewards:\n")
                .Append(Lines(DreamLogic.FilterRewards(session.rewards))).Append(DebugPanel.Separator);
        }

        // The outcome names its floor by index. An index past the end of the list counts as 0
        // clouds, so Describe then lists no other options.
        if (logic.GetCurrentOutcome() is { } outcome)
            text.Append(Describe(outcome, floors.ElementAtOrDefault(outcome.floor)?.choiceCount ?? 0)).Append(DebugPanel.Separator);
        m_info.Text = text.ToString();
    }

    /// <summary>Clouds without a gift hide a pig.</summary>
    private static string Describe(DreamOutcome outcome, int clouds) => outcome.mainReward is { } reward
        ? $"SUCCESS!\nMain reward:\n{Line(reward)}Other options:\n" + string.Concat(Enumerable.Range(0, Math.Max(clouds - 1, 0))
            .Select(i => outcome.otherOptions.ElementAtOrDefault(i) is { } other ? Line(other) : "Pig\n"))
        : $"FAIL!\nNightmare encountered.\nCost to continue: {outcome.costContinue} gems\n";

    private static string Lines(IEnumerable<GachaGiftItem> gifts) => string.Concat(gifts.Select(Line));

    private static string Line(GachaGiftItem gift) => $"{gift.type}({gift.count})\n";

    private void Right(string label, Action action) => panel.AddButton(page, label, action, isLeftColumn: false);
}
