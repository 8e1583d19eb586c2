/*
 * Runs the streak popup from opening to closing. Init builds the rows and shows the step the
 * player saw last; once the popup is open, coRunStartFlow plays the change to the current step if
 * that is higher, and then stores it as seen. From there an idle routine entertains the player,
 * and each tap on the hatchling starts it anew. The two counts in StreakLogic decide what is
 * played.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>All steps of the streak, and who presents the one that is reached. After a win he changes before the player's eyes.</summary>
public sealed partial class PopupMiniEventStreak : PopupMinievent
{
    private const string DefaultOutfit = "ch1_h1_outfit1";

    /// <summary>By its number.</summary>
    private readonly List<StreakStepInfo> m_stepInfos = [];

    /// <summary>
    /// The idle routine that was started last, kept so that the next one can replace it.
    /// </summary>
    private Routine? m_idling;
    private int m_hatchlingTapIndex;

    public bool DisableClosing { get; set; }

    /// <summary>
    /// Null for an event without steps too, so BenefitOf is not reached with a list that has no
    /// last element.
    /// </summary>
    private static StreakLogic? Logic => MiniEventManager.Instance?.StreakLogic is { Length: > 0 } logic ? logic : null;

    /// <summary>After a win.</summary>
    public override void DebugOpen()
    {
        MadeUpStreak.Schedule();
        // The current step is one above the last, which makes the opening play the change from 2
        // to 3. The made-up event has to be scheduled first, or there is no logic to set.
        Logic!.Set(current: 3, last: 2);
        Open();
    }

    public override void OnBackButtonPress()
    {
        if (!DisableClosing)
            base.OnBackButtonPress();
    }

    /// <summary>
    /// Empty on purpose: a tap beside the popup doesn't close it.
    /// </summary>
    public override void OnOverlayTapped()
    {
    }

    public void HatchlingTapped()
    {
        // Taps alternate: the first makes him jump, the second throws the ball, speaks and resets
        // the count, so the third is a first one again.
        m_hatchlingTapIndex++;
        if (m_hatchlingTapIndex == 1)
        {
            m_hatchling.JumpHigher(audio: true);
        }
        else
        {
            m_hatchlingTapIndex = 0;
            m_hatchling.ThrowBall();
            ShowSpeechBubble("TID_STREAK_HATCHLING_TALKING_7_MAX_STREAK", 4);
        }

        WaitForUser();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        Init();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(coRunStartFlow());
    }

    protected override void OnEnterClosed()
    {
        // The lock ends with the popup, so the next opening can be closed again.
        DisableClosing = false;
        base.OnEnterClosed();
    }

    protected override void Tick()
    {
        base.Tick();
        m_buttonClose.SetActive(!DisableClosing);
    }

    private void Init()
    {
        // Removed at once, so the old rows are gone before new ones join the same holder.
        m_stepInfoHolder.DestroyAllChildren(immediately: true);
        m_stepInfos.Clear();
        m_debugText.Text = "";
        string outfit = DefaultOutfit;
        if (Logic is { } logic)
        {
            logic.StoreStart();
            if (BuildConfig.IsCheatsEnabled)
                m_debugText.Text = $"Current Streak: {logic.CurrentStreak}\nCurrent Bonus: {logic.CurrentBenefit}\n\n" + string.Concat(logic.Benefits.Reverse().Select(static row => row + "\n"));
            // After a loss the last step is above the current one. Levelling them opens the popup
            // on the current step, with no change to play.
            if (logic.LastStreak > logic.CurrentStreak)
                logic.Set(logic.CurrentStreak, last: logic.CurrentStreak);
            // Rows are made from the highest step down, so the highest is the holder's first
            // child. Inserting at the front still leaves each row at the index of its step.
            for (int step = logic.Length - 1; step >= 0; step--)
                m_stepInfos.Insert(0, StreakStepInfo.Row.Copy<StreakStepInfo>(m_stepInfoHolder));
            FitSteps(logic.Length);
            // Still the last step, and below its outfit too: coRunStartFlow brings the current one
            // later.
            ShowSteps(logic, logic.LastStreak);
            outfit = logic.PreviousBenefit.outfitId;
        }

        m_hatchling.SetWearer(outfit);
        m_hatchling.SetAnimation(0, "SLEEP_IDLE", true);
        // Hidden when the logic is still there but the event no longer runs.
        m_hatchling.SkeletonGraphic.IsVisible = MiniEventManager.Instance is { IsStreakRunning: true } || Logic == null;
    }

    private void ShowSteps(StreakLogic logic, int current)
    {
        // A stored streak can exceed the list: with 6 steps, 8 marks step 5 as current and 0 to 4
        // as completed.
        current = Math.Min(current, logic.Length - 1);
        for (int step = 0; step < m_stepInfos.Count; step++)
            m_stepInfos[step].Init(logic.Benefits[step], step, isCurrent: step == current, isCompleted: step < current, isForLevel: false);
    }

    private IEnumerator coRunStartFlow()
    {
        if (Logic is not { } logic)
        {
            Log.Error("No streak logic!");
            yield break;
        }

        if (logic.CurrentStreak > logic.LastStreak)
            yield return CoChange(logic);
        else
            m_hatchling.WakeUp(true);
        // Stored after the change has played, so the next opening doesn't play it again.
        logic.Set(logic.CurrentStreak, last: logic.CurrentStreak);
        WaitForUser();
    }

    private IEnumerator CoChange(StreakLogic logic)
    {
        m_hatchling.Idle();
        ShowSpeechBubble("TID_STREAK_HATCHLING_TALKING_2_AFTER_WIN", 2);
        yield return Wait.Seconds(m_waitBetweenTalkAndBuff);
        // Read before shrinking, because the second tween has to return to it. The outfit is
        // changed at a hundredth of this size, where the swap is hardly visible.
        float size = m_hatchling.Transform.LocalScale.X;
        m_hatchling.Object.ScaleTo(size * 0.01f, m_scaleDownDuration).SetEase(Ease.InOutQuad);
        yield return Wait.Seconds(m_scaleDownDuration);
        ParticleEffect.Spawn("streak_change", m_hatchling.Transform.Position, m_hatchling.Object.Parent!);
        AudioWrapper.Instance.PostEvent("ui_hatchling_invite");
        m_hatchling.SetWearer(logic.CurrentBenefit.outfitId);
        yield return Wait.Seconds(m_waitBetweenBuffAndScaleUp);
        m_hatchling.Object.ScaleTo(size, m_scaleUpDuration).SetEase(Ease.InOutQuad);
        yield return Wait.Seconds(m_scaleUpDuration + m_waitBetweenScaleUpAndStreakStep);
        ShowSteps(logic, logic.CurrentStreak);
        m_hatchling.Cheer(audio: true);
        yield return Wait.Seconds(1);
    }

    private void WaitForUser()
    {
        // The old routine is stopped first; otherwise two would set animations and bubbles against
        // each other.
        m_idling?.Stop();
        m_idling = StartRoutine(coCheckUserIdle());
    }

    private IEnumerator coCheckUserIdle()
    {
        // Counted from the last restart, he talks after 5 seconds, dances after 12 and idles from
        // 14.5 on. It doesn't repeat by itself.
        yield return Wait.Seconds(5);
        m_hatchling.SetAnimation(0, "TALK", false);
        ShowSpeechBubble("TID_STREAK_HATCHLING_TALKING_1_GO_ON", 4);
        yield return Wait.Seconds(7);
        m_hatchling.SetAnimation(0, "LOOP_DANCE", true);
        yield return Wait.Seconds(2.5f);
        m_hatchling.Idle();
    }

    private void ShowSpeechBubble(string textId, float seconds)
    {
        AudioWrapper.Instance.PostEvent("hatchling_speechbubble");
        m_speechSlot.TooltipTID = textId;
        m_speechSlot.m_tooltipDuration = seconds;
        m_speechSlot.UpdateTooltip();
        m_speechSlot.OpenTooltip();
    }
}
