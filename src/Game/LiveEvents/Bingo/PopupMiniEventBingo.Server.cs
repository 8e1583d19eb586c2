/*
 * Runs the exchanges with the server as coroutines: opening a cell, claiming chests and fetching a
 * new card. CoAskForCell waits for the answer and hands the cell's index to CoOpenBingoFlow, which
 * plays the shell and updates the grid. CoClaimReward claims the waiting chests in turn through
 * CoClaim, then starts CoRestartBingo if all are claimed. DisableClosing, ActionInProgress and
 * m_isShellBusy concern the popup as a whole, so they are cleared in finally blocks, and InputHold
 * keeps touches away during waits and shows.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What needs the server: cells, chests and a new card.</summary>
public sealed partial class PopupMiniEventBingo
{
    private const float ShellOpensSeconds = 0.4f;
    private const float TalkBeforeWaveSeconds = 3;
    private const float WaveOverNewCardSeconds = 1.5f;

    private IEnumerator CoAskForCell()
    {
        ServerAnswer<BingoOpenSlotResponse> answer;
        try
        {
            DisableClosing = ActionInProgress = true;
            answer = new ServerAnswer<BingoOpenSlotResponse>(GameClient.Instance!.OpenBingoSlot);
            yield return CoWaitFor(answer);
        }
        finally
        {
            DisableClosing = ActionInProgress = false;
        }

        if (answer.Response is not { } response)
        {
            ShowConnectionError();
            yield break;
        }

        // Logged only after an answer, so a failed request doesn't count as a used shell.
        GameAnalytics.LogItemUse("use", "bingo", "bingo_token", 1);
        yield return CoOpenBingoFlow(response.bingoSlotIndex);
    }

    private IEnumerator CoOpenBingoFlow(int cell)
    {
        m_isShellBusy = true;
        try
        {
            // Touches return when the ball has landed, but m_isShellBusy lasts until the closing
            // clip ends.
            using (new InputHold())
            {
                AudioWrapper.Instance.PostEvent("ui_openbingoclam");
                AudioWrapper.Instance.PostEvent("ui_opengift");
                m_hatchling.Cheer(false);
                AudioWrapper.Instance.PostEvent("hatchling_cheer");
                m_shell.Play("SeasShellOpening");
                yield return Wait.Seconds(ShellOpensSeconds);

                var tile = m_bingoGrid.GetTile(cell);
                // Without a tile or a running card the flight is left out, and the grid is still
                // updated.
                if (tile != null && Logic is { } logic)
                {
                    // Number and target are set before Play, which sends off a copy; the ball
                    // itself is then hidden, so that just the copy is seen flying.
                    m_ball.SetActive(true);
                    SetNumber(logic.NumberAt(cell));
                    m_flyingBallRoot.TargetTransform = tile.Rect;
                    m_flyingBallRoot.Play();
                    m_ball.SetActive(false);
                    yield return Wait.Seconds(m_flyingBallRoot.FlyTime);
                }

                // All of them: an earlier answer may have been lost on its way.
                m_bingoGrid.UpdateGrid();
                // Land animates the ball but doesn't show it, so the grid is updated first.
                tile?.Land();
                CheckPattern();
                m_shell.Play("SeasShellClosing");
            }

            while (m_shell.IsPlaying)
                yield return null;
        }
        finally
        {
            m_isShellBusy = false;
        }

        UpdateTokenCounter();
    }

    /// <summary>One chest after the other.</summary>
    private IEnumerator CoClaimReward()
    {
        if (m_reminder != null)
        {
            StopReminder();
            CloseTutorial();
        }

        DisableClosing = true;
        try
        {
            while (IsOpening)
                yield return null;
            // Walks a copy, so changes to the list during the waits don't break the loop.
            foreach (var reward in m_claimableRewards.ToArray())
            {
                // The finally block still runs, but the clearing of the list and the restart or
                // reminder below are left out.
                if (!IsBingoRunning)
                    yield break;
                using (Popups.StatusBar.HoldCounters())
                    yield return CoClaim(reward);
            }

            m_claimableRewards.Clear();
            ShowTeamButtons();
            IntroduceTeam();
        }
        finally
        {
            DisableClosing = false;
        }

        // Comes after the finally block, which would otherwise undo the DisableClosing that
        // CoRestartBingo sets.
        if (Logic is { IsAllRewardClaimed: true })
            StartRoutine(CoRestartBingo());
        else
            Remind();
    }

    private IEnumerator CoClaim(BingoReward reward)
    {
        var answer = new ServerAnswer<GachaTokenConsumeResponse>(handler => GameClient.Instance!.ClaimBingoPattern(handler, reward.Pattern));
        yield return CoWaitFor(answer);
        // An answer without gifts counts as a failure too. Only this chest is given up: its tick
        // stays off, and the caller goes on to the next once the message is closed.
        if (answer.Response is not { giftItems: { Length: > 0 } gifts })
        {
            var message = Popups.GetPopup<PopupGenericError>();
            message?.Open("TID_GACHA_ERROR_DESCRIPTION", "TID_TITLE_NETWORK_ERROR");
            yield return Wait.Seconds(0.5f);
            yield return message.UntilClosed();
            yield break;
        }

        using (new InputHold())
        {
            reward.ShowGlow(true);
            reward.SetChestState("ReadyOpen", true);
            ShowSign(true);
            AudioWrapper.Instance.PostEvent("ui_open_premium_chest");
            m_hatchling.Dance(false);
            AudioWrapper.Instance.PostEvent("ui_levelcompleted_hatchling");
            yield return Wait.Seconds(CelebrationSeconds);
            ShowSign(false);
            reward.ShowGlow(false);
        }

        m_hatchling.Idle();
        reward.SetChestState("Open", false);
        GameAnalytics.LogRewards(gifts, "bingo_reward_" + reward.Pattern);
        var presenter = Popups.ChestUnboxer;
        presenter.PrepareForUnboxing(reward.SkinName, ChestUnboxer.ChestSkeleton.Main);
        yield return presenter.CoOpen(gifts);
        reward.ShowTick(true);
    }

    /// <summary>Everything is won: a wave comes, and when it has gone a new card lies there.</summary>
    private IEnumerator CoRestartBingo()
    {
        DisableClosing = true;
        try
        {
            using (new InputHold())
                yield return CoWash();
        }
        finally
        {
            DisableClosing = false;
        }

        yield return Wait.Seconds(TalkSeconds);
        Remind();
    }

    private IEnumerator CoWash()
    {
        StopReminder();
        m_counterPanel.SetActive(false);
        // Made before the wave but awaited only when the wave lies over the card, so the card is
        // swapped out of sight.
        var answer = new ServerAnswer<PlayerStatusResponse>(GameClient.Instance!.BingoReset);
        HostessTalk("TID_BINGO_HATCHLING_BEFORE_REFRESH", isLookingDown: false, TalkSeconds);
        yield return Wait.Seconds(TalkBeforeWaveSeconds);

        AudioWrapper.Instance.PostEvent("ui_bingo_wave");
        m_wave.Object.SetActive(true);
        m_wave.UpdatePath();
        m_wave.SetPosition(0);
        m_wave.Play();
        while (m_wave.IsPlaying)
            yield return null;
        AudioWrapper.Instance.PostEvent("ui_bingo_refresh");
        m_loadingSpinner.SetActive(true);
        yield return answer;
        m_loadingSpinner.SetActive(false);

        // Three ways out: a playable card is laid out; an answer without one puts the event away;
        // a failure leaves the old card and shows the error. A card with no rewards isn't new,
        // because TrueForAll holds on an empty array.
        bool isNew = !answer.HasFailed && Logic is { IsAllRewardClaimed: false, IsAllOpened: false };
        if (isNew)
            RestartBingo();
        else if (!answer.HasFailed)
            PutAway();
        // Resumes from the pause at the top; RestartBingo or PutAway has to be done by now, while
        // the card is covered.
        m_wave.Play();
        yield return Wait.Seconds(WaveOverNewCardSeconds);

        if (isNew)
            HostessTalk("TID_BINGO_HATCHLING_AFTER_REFRESH", isLookingDown: false, TalkSeconds);
        else if (!answer.HasFailed)
            HostessTalk("TID_EVENT_END", isLookingDown: false, TalkSeconds);
        else
            ShowConnectionError();
        m_counterPanel.SetActive(isNew);
        while (m_wave.IsPlaying)
            yield return null;
        m_wave.Object.SetActive(false);
    }

    /// <summary>No card comes any more.</summary>
    private void PutAway()
    {
        // Uses up the shells left over, as no card is left to spend them on.
        if (m_tokenCount > 0 && PlayerState.Current.First(Inventory.ItemTypes.BingoToken) is { } shells)
            Inventory.Instance!.ApplyOperation(new Inventory.OperationUse(shells, m_tokenCount));
        RemoveRewards();
    }

    /// <summary>Touches wait with the player.</summary>
    private IEnumerator CoWaitFor(IWait answer)
    {
        using var touches = new InputHold();
        m_loadingSpinner.SetActive(true);
        yield return answer;
        m_loadingSpinner.SetActive(false);
    }

    private static void ShowConnectionError() => Popups.GetPopup<PopupGenericError>()?.Open("TID_YOU_NEED_INTERNET_TO_DIG", "TID_TITLE_NETWORK_ERROR");
}
