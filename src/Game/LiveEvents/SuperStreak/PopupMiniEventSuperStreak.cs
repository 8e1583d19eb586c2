using System.Collections;
using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// The super streak as a way up into the sky. Who has won since the last look sees the hatchling rise; who has lost sees its balloons
/// burst.
/// </summary>
public sealed partial class PopupMiniEventSuperStreak : PopupMinievent
{
    private static readonly string[] s_autoplayTips = ["TID_SUPER_STREAK_WIN_HELP", "TID_SUPER_STREAK_LOSE_HELP", "TID_SUPER_STREAK_BOOST_HELP"];

    private readonly List<SuperStreakMilestoneInfo> m_stepInfos = [];

    private Vector3 m_bgOriginalPos;
    private Vector3 m_msGroupOriginalPos;
    private float m_resetTime = 1;
    private int m_moveUpStep;

    /// <summary>The hatchling is on its way: no leaving in the middle.</summary>
    public bool DisableClosing { get; private set; }

    private static SuperStreakLogic? Logic => MiniEventManager.Instance?.SuperStreakLogic is { Benefits.Length: > 0 } logic ? logic : null;

    /// <param name="onClosed">Once it has gone.</param>
    public void Open(Action? onClosed)
    {
        m_onExitClosing = onClosed;
        Open();
    }

    /// <summary>On the way from the first milestone.</summary>
    public override void DebugOpen()
    {
        MadeUpSuperStreak.Schedule();
        Logic!.UpdateLastStreakForAnim(5);
        Open();
    }

    public override void OnBackButtonPress()
    {
        if (!DisableClosing)
            base.OnBackButtonPress();
    }

    public void OnOpenStats()
    {
        Sounds.ButtonPress();
        m_overlayStatsPopup.SetActive(true);
        PopupManager.Instance!.GetPopup<PopupSuperStreakStats>()?.Open(() => m_overlayStatsPopup.SetActive(false));
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        Init();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        PlaySSAnimation();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StopAllRoutines();
    }

    protected override void Tick()
    {
        base.Tick();
        m_buttonClose.SetActive(!DisableClosing);
    }

    private void Init()
    {
        m_leagueButton.UpdateLeagueButton();
        if (Logic is { } logic)
        {
            (m_bgOriginalPos, m_msGroupOriginalPos) = (m_bgObject.LocalPosition, m_msGroup.LocalPosition);
            int shown = logic.LastAnimStreak, current = logic.CurrentStreak;
            bool isOnGround = shown <= 0 && current <= 0;
            m_host.SetAnimation(0, isOnGround ? "loop_idle_ground" : "loop_idle", true);
            m_ssHatchlingShadow.SetActive(isOnGround);
            int from = logic.GetMileStoneIndex(shown), to = logic.GetMileStoneIndex(current);
            m_moveUpStep = to - from;
            m_resetTime = from + 1 < 6 ? 1 : 2;
            ShowSky(ShiftOf(HeightOf(logic, shown)), ShiftOf(HeightOf(logic, current)));
            InitMileStoneInfo(logic, current, shown);
            PlaceAt(HeightOf(logic, shown));
            m_currentStreakText.Text = current.ToString(CultureInfo.InvariantCulture);
            m_ssProgress.InitStreakProgress(logic, current);
        }
        else
        {
            ShowSky(0, 0);
        }

        StartRoutine(IE_AutoplayTips());
    }

    private void InitMileStoneInfo(SuperStreakLogic logic, int current, int shown)
    {
        int low = Math.Min(logic.GetMileStoneIndex(current), logic.GetMileStoneIndex(shown));
        int high = Math.Max(logic.GetMileStoneIndex(current), logic.GetMileStoneIndex(shown));
        for (int index = Math.Max(low - 3, 0); index <= high + 2; index++)
        {
            if (logic.GetMileStone(index) is not { } row)
                continue;
            int milestone = logic.GetMilestoneValue(index);
            var shownRow = SuperStreakMilestoneInfo.Template.Copy<SuperStreakMilestoneInfo>(m_msGroup.Object);
            shownRow.Transform.LocalPosition = new Vector3(0, DistanceMilestone * (index + 1), 0);
            shownRow.Populate(row, milestone, isComplete: logic.CurrentHighestStreak >= milestone);
            m_stepInfos.Add(shownRow);
        }
    }

    private void PlaySSAnimation()
    {
        if (Logic is not { } logic || logic.CurrentStreak == logic.LastAnimStreak)
            return;
        bool isClimb = logic.LastAnimStreak < logic.CurrentStreak;
        m_ssHatchlingShadow.SetActive(!isClimb || logic.LastAnimStreak == 0);
        m_ssHatchlingShadow.Transform.SetScale(isClimb ? 1 : 0);
        logic.UpdateLastStreakForAnim(isClimb ? logic.CurrentStreak : 0);
        StartRoutine(isClimb ? coRunStartFlow() : coResetFlow());
    }

    private IEnumerator coRunStartFlow()
    {
        if (Logic is not { } logic)
        {
            Log.Error("No streak logic!");
            yield break;
        }

        float seconds = m_moveUpStep >= 6 ? 5 : m_moveUpStep <= 1 ? 2 : 3.5f;
        using var touches = new InputHold();
        DisableClosing = true;
        try
        {
            yield return Wait.Seconds(0.5f);
            AudioWrapper.Instance.PostEvent("balloon_rise");
            MoveTo(HeightOf(logic, logic.CurrentStreak), seconds, Ease.InOutCubic);
            if (m_ssHatchlingShadow.ActiveSelf)
                m_ssHatchlingShadow.ScaleTo(0, 1);
            yield return Wait.Seconds(seconds);
        }
        finally
        {
            DisableClosing = false;
        }
    }

    private IEnumerator coResetFlow()
    {
        using var touches = new InputHold();
        DisableClosing = true;
        try
        {
            yield return Wait.Seconds(0.5f);
            m_host.SetAnimation(0, "wake_to_fall", false);
            AudioWrapper.Instance.PostEvent("balloon_burst");
            yield return Wait.Seconds(2.2f);
            m_host.SetAnimation(0, "loop_falling", true);
            AudioWrapper.Instance.PostEvent("balloon_fall");
            yield return Wait.Seconds(0.1f);
            MoveTo(0, m_resetTime, Ease.InCubic);
            yield return Wait.Seconds(m_resetTime - 0.2f);
            m_ssHatchlingShadow.ScaleTo(1, 0.2f);
            yield return Wait.Seconds(0.2f);
            m_host.SetAnimation(0, "hit_ground", false);
            AudioWrapper.Instance.PostEvent("balloon_landing");
            ParticleEffect.Spawn("super_streak_landing", m_ssHatchling.Position, m_ssHatchling.Object.Parent!);
            yield return Wait.Seconds(0.4f);
            m_host.SetAnimation(0, "loop_dazzling", true);
        }
        finally
        {
            DisableClosing = false;
        }
    }

    private IEnumerator IE_AutoplayTips()
    {
        for (int tip = 0; ; tip = (tip + 1) % s_autoplayTips.Length)
        {
            m_autoplayTipText.SetText(s_autoplayTips[tip]);
            yield return Wait.Seconds(5);
        }
    }

    private static float HeightOf(SuperStreakLogic logic, int streak) => DistanceMilestone * logic.GetHeight(streak);

    private static float ShiftOf(float height) => Math.Max(0, height - MaxHatchlingPos);

    private void PlaceAt(float height)
    {
        m_ssHatchling.LocalPosition = new Vector3(0, height - ShiftOf(height), 0);
        m_bgObject.LocalPosition = Above(m_bgOriginalPos, -ShiftOf(height));
        m_msGroup.LocalPosition = Above(m_msGroupOriginalPos, -ShiftOf(height));
    }

    private void MoveTo(float height, float seconds, Ease ease)
    {
        m_ssHatchling.Object.MoveLocal(new Vector3(0, height - ShiftOf(height), 0), seconds).SetEase(ease);
        m_bgObject.Object.MoveLocal(Above(m_bgOriginalPos, -ShiftOf(height)), seconds).SetEase(ease);
        m_msGroup.Object.MoveLocal(Above(m_msGroupOriginalPos, -ShiftOf(height)), seconds).SetEase(ease);
    }
}
