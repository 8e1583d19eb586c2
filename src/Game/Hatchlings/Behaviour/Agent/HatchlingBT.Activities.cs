/*
 * Builds the branches of the behaviour tree from which ActivitySubTree draws by weight. Most
 * branches first check whether they suit the moment, then choose a target, walk or jump to it and
 * act on it. The steps share the agent's fields, such as m_jumpOnDeco, DecorationToUse and
 * m_decorationToActivate, so a target has to be selected before the steps that read it. Wrappers
 * clear such state when a branch ends, also when it is aborted midway. In the chains, End closes
 * the innermost open level, so its place decides which node the next step belongs to.
 */
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>What it does when nothing happens. Its habits say how likely each of these is.</summary>
public sealed partial class HatchlingBT
{
    private const string NotOnDecoration = "Not_IsOnDecoration";
    private const string NotSeated = "Not_IsSeated";

    /// <summary>
    /// Sitting is tried first; the standing idle animation is what remains when SitSubTree fails.
    /// </summary>
    [BTSubTree("Idle/Idle", typeof(BTNodeConfig))]
    public void IdleSubTree(BTBuilder builder) => Branch(builder, "Idle", IdleSubTree)
        .Condition(IsInSight, "IsInSight")
        .Selector().SubTree(SitSubTree).Play("Idle", m_animIdle);

    /// <summary>
    /// The order matters: sitting comes first, then the angry variant while m_moodAngry is above 0.
    /// The last entry has no condition, so it catches every other case.
    /// </summary>
    [BTSubTree("Idle/IdleActivity", typeof(BTNodeConfig))]
    public void IdleActivitySubTree(BTBuilder builder) => Branch(builder, "IdleActivity", IdleActivitySubTree)
        .Condition(IsInSight, "IsInSight")
        .Selector()
            .SubTree(SitSubTree)
            .Sequence().Condition(() => m_moodAngry > 0).Action(new PlayAnimationAction("IdleActivity", m_animIdleActivityAngry)).End
            .Action(new PlayAnimationAction("IdleActivity", m_animIdleActivity));

    /// <summary>
    /// No object is passed as target, so SelectWalkToTarget has to find a place by itself. It runs
    /// before Walk, which goes to the place chosen.
    /// </summary>
    [BTSubTree("Idle/WalkToRandom", typeof(BTNodeConfig))]
    public void WalkToRandomSubTree(BTBuilder builder) => Branch(builder, "WalkToRandom", WalkToRandomSubTree)
        .Condition(() => !IsOnDecoration, NotOnDecoration)
        .ActionSuccess("SelectWalkToTarget", () => SelectWalkToTarget(null, 0, 0))
        .Action(Walk("WalkToRandom"));

    /// <summary>For a while it follows with its eyes what came into the room last.</summary>
    [BTSubTree("Idle/LookAtLastDeco", typeof(BTNodeConfig))]
    public void LookAtLastDecoSubTree(BTBuilder builder) => Branch(builder, "LookAt", LookAtLastDecoSubTree)
        .Condition(() => !IsSeated, NotSeated)
        .Parallel(Parallel.Policy.All, Parallel.Policy.One, tickTerminated: true)
            .Condition(() => m_lastCreatedDeco is { IsAlive: true, IsActive: true })
            .Sequence().Wait(5, "LookAtLimitTime").ActionFailure().End
            .ActiveSelector()
                .Sequence()
                    .Condition(() => SelectLookAtAnimation(m_lastCreatedDeco), "SelectLookAtAnim")
                    .Wait(0.05f)
                    .ActionFailure()
                    .End
                .PlayChosen("LookAtLastDeco", "LookAtAnim", "LookAt");

    /// <summary>
    /// Runs in two stages. The active selector starts from its top again at each tick: it marks the
    /// jump as in progress, fails on purpose to let the next entry run, and ends as soon as the
    /// target is in range. Otherwise it selects a target and walks there, choosing the spot anew at
    /// intervals, as the seat may move. The second stage asks HasJumpTarget before and after each
    /// step that takes time, since the target can vanish meanwhile. Only after landing does it
    /// attach to the seat and send the event. Using the seat is optional: the closing ActionSuccess
    /// hides a failure there.
    /// </summary>
    [BTSubTree("Idle/JumpOnTarget", typeof(BTNodeConfig))]
    public void JumpOnTargetSubTree(BTBuilder builder) => Branch(builder, "JumpOnTarget", JumpOnTargetSubTree)
        .Wrapper("ReleaseJumpOnTargetOnAbort", null, _ => m_jumpOnTargetInProgress = false).Sequence("JumpOnTarget")
            .ActiveSelector("WalkToJumpOnTarget")
                .ActionFailure("SetJumpOnTargetInProgress", () => m_jumpOnTargetInProgress = true)
                .Sequence("JumpOnTargetInRange")
                    .Condition(() => !IsOnDecoration, NotOnDecoration)
                    .Condition(HasJumpTarget, "HasJumpTarget")
                    .Condition(IsCloseToJumpTarget, "IsCloseToJumpTarget")
                    .End
                .Sequence()
                    .Condition(() => !IsOnDecoration, NotOnDecoration)
                    .ActionSuccess("SelectJumpTarget", SelectJumpOnTarget)
                    .Condition(HasJumpTarget, "HasJumpTarget")
                    .ActiveSelector()
                        .Sequence()
                            .Cooldown(1, 1)
                            .ActionFailure("SelectWalkToJumpTarget", () => SelectWalkToTarget(m_jumpOnDeco, 0.5f, 1))
                            .End
                        .Sequence()
                            .Action(Walk("WalkToJumpTarget"))
                            .Pause()
                            .Condition(IsCloseToJumpTarget, "IsCloseToJumpTarget")
                            .Condition(() => JumpOnDecoration is not { IsMoving: true }, "IsMoving")
                            .End
                        .End
                    .End
                .End
            .Sequence("Jump")
                .Condition(HasJumpTarget, "HasJumpTarget")
                .Action(new CompleteAnimationAction())
                .Condition(HasJumpTarget, "HasJumpTarget")
                .Jump("JumpOnTarget", "JumpTarget", m_animJump)
                .Condition(HasJumpTarget, "HasJumpTarget")
                .ActionSuccess("NavAgentStop", () => m_navAgent.MovesObject = false)
                // What called it down from its last seat, or found it on the floor, doesn't concern this one.
                .ActionSuccess("Reset_ForceJumpOff", () => m_tree!.Blackboard.Set("ForceJumpOff", false))
                .ActionSuccess("AttachToJumpOnTarget", () => AttachToTarget(JumpOnDecoration, m_jumpOnTarget!))
                .ActionSuccess("SendGameEvent", () => TellSeat(GameEventTypes.HatchlingJumpedOn))
                .Selector("SucceedAnyway")
                    .Sequence("TryToUseOnTop")
                        .Condition(() => JumpOnDecoration is { m_canBeUsedOnTop: true }, "CanBeUsedOnTop")
                        .Condition(() => SelectDecorationToUse(JumpOnDecoration), "SelectDecorationToUse")
                        .Condition(IsSafeToUseDecoration, "IsSafeToUseDecoration")
                        .ActionSuccess("UseDeco", UseDecoration)
                        .Pause()
                        .End
                    .ActionSuccess();

    /// <summary>It sits for as long as the seat asks for, unless something calls it down.</summary>
    [BTSubTree("Idle/JumpOffTarget", typeof(BTNodeConfig))]
    public void JumpOffTargetSubTree(BTBuilder builder) => Branch(builder, "OnDecoration", JumpOffTargetSubTree)
        .Condition(() => IsOnDecoration && !IsAnimated, "IsOnDecoration")
        .Condition(MayJumpOff, "OnDecoTime_IsNOT_Finished")
        .ActionSuccess("Reset_ForceJumpOff", () => m_tree!.Blackboard.Set("ForceJumpOff", false))
        .Sequence("JumpOff")
            .Action(new CompleteAnimationAction())
            .Wrapper("ReleaseJumpOnTarget", null, _ => ReleaseJumpOnTarget()).Sequence()
                .Condition(() => m_jumpOnDeco != null)
                .ActionSuccess("SelectJumpOffTarget", () =>
                {
                    // The landing point is chosen while the hatchling is still attached to its
                    // seat. ReleaseJumpOnTarget waits for the end of the wrapper, after the event
                    // and the jump.
                    SelectJumpOffTarget();
                    DetachFromParent();
                })
                .ActionSuccess("SendGameEvent", () => TellSeat(GameEventTypes.HatchlingJumpedOff))
                .Jump("JumpOffDeco", "JumpTarget", m_animJump);

    /// <summary>
    /// The name stands for two things here: the type argument is a class of its own that builds the
    /// branch, while Habit is given this method.
    /// </summary>
    [BTSubTree("Idle/PlayBall", typeof(BTNodeConfig))]
    public void PlayBallSubTree(BTBuilder builder) => BuildSubTree<PlayBallSubTree>(builder, Habit(PlayBallSubTree));

    /// <summary>
    /// The centre is taken anew from the target's position in every round, so the run follows a
    /// target that moves. The check for IsAlive comes first in each round, because the step after
    /// it reads the target's transform.
    /// </summary>
    [BTSubTree("Idle/RunAround", typeof(BTNodeConfig))]
    public void RunAroundSubTree(BTBuilder builder) => Branch(builder, "RunAround", RunAroundSubTree)
        .Condition(() => !IsOnDecoration, NotOnDecoration)
        .ActionSuccess("SelectRunAroundTarget", SelectRunAroundTarget)
        .Repeat(10, 20)
            .Condition(() => m_runAroundTarget is { IsAlive: true })
            .ActionSuccess("SelectRunAroundTarget", () => SetRunAroundCenter(m_runAroundTarget!.Transform.Position))
            .Action(Walk("RunAroundWalkTo", 3));

    /// <summary>
    /// As with PlayBallSubTree, a separate class of the same name builds the branch, and this
    /// method only serves as the key for Habit.
    /// </summary>
    [BTSubTree("Idle/SpeechDialogue", typeof(BTNodeConfig))]
    public void SpeechDialogueSubTree(BTBuilder builder) => BuildSubTree<SpeechDialogueSubTree>(builder, Habit(SpeechDialogueSubTree));

    /// <summary>
    /// Stays silent for the first 2 seconds after m_startTime and while something animates the
    /// hatchling. StopSpeaking is bound to the wrapper, so speech also ends when the branch is
    /// aborted in the middle of a sentence.
    /// </summary>
    [BTSubTree("Idle/IdleSpeech", typeof(BTNodeConfig))]
    public void IdleSpeechSubTree(BTBuilder builder) => Branch(builder, "IdleSpeech", IdleSpeechSubTree)
        .Condition(() => World.Time.Time - m_startTime > 2 && !IsAnimated && !IsExternalAnimation && MaySpeak(), "CanSayIdleSpeech")
        .Wrapper(Speech, null, StopSpeaking).Sequence("SayIdleSpeech")
            .ActionSuccess("SayIdleSpeechItem", () => SayRandomSpeechItem(SimSpeechGroup.UseCaseIdleSpeech))
            .SubTree(TalkSubTree)
            .Wait(0.2f);

    /// <summary>
    /// Tries the decoration it sits on first, and only from the floor walks to another. While
    /// walking, the active selector checks at each tick whether DecorationToUse is still set; if it
    /// is gone, the branch ends with success, as there is nothing left to release. The walk leads
    /// to the first activity point, so a decoration needs at least one. Safety is checked on
    /// arrival, because things may have changed on the way. The time is written under the
    /// cooldown's name just before use, so that the walk doesn't count towards the wait.
    /// </summary>
    [BTSubTree("Idle/UseDecoration", typeof(BTNodeConfig))]
    public void UseDecorationSubTree(BTBuilder builder) => Branch(builder, "UseDecoration", UseDecorationSubTree)
        .Cooldown(8, 8, "UseDecoration")
        .Selector("UseDecoBelowOrAnother")
            .Sequence("UseDecoBelow")
                .Condition(() => IsOnDecoration && !IsAnimated && DecorationBelow != null, "IsOnDecoration")
                .Condition(() => DecorationToUse == null || DecorationToUse == DecorationBelow, "IsDecoToUseNotSetOrSame")
                .Condition(() => SelectDecorationToUse(DecorationBelow))
                .Condition(IsSafeToUseDecoration, "IsSafeToUseDecoration")
                .Wrapper("ReleaseDecoToUseOnAbort", null, ReleaseUnlessUsed).Sequence()
                    .ActionSuccess("UseDeco", UseDecoration)
                    .Pause()
                    .End.End
                .End
            .Sequence("UseDecoDefault")
                .Condition(() => !IsOnDecoration && !IsAnimated, NotOnDecoration)
                .Condition(() => SelectDecorationToUse(null))
                .Wrapper("ReleaseDecoToUseOnAbort", null, ReleaseUnlessUsed).ActiveSelector("WalkToDecoToUse")
                    .Sequence().Condition(() => DecorationToUse == null).ActionSuccess().End
                    .ActionFailure("SelectWalkToUseTarget", () => SelectWalkToTarget(DecorationToUse!.m_activityPoints[0], 0, 0))
                    .Sequence()
                        .Action(Walk("WalkToUseTarget", stoppingDist: 0.05f))
                        .Condition(IsSafeToUseDecoration, "IsSafeToUseDecoration")
                        .ActionSuccess("UpdateCooldown", () => m_tree!.Blackboard.Set("UseDecoration", World.Time.Time))
                        .ActionSuccess("UseDeco", UseDecoration)
                        .Pause();

    /// <summary>
    /// A walk that fails doesn't end the branch, for the range check after it decides: the walk
    /// aims for 1.2, but 1.5 is near enough to click. So a hatchling held up at 1.4 still hops and
    /// clicks, and one at 2 does not. The click comes after the hop. However the branch ends, the
    /// wrapper clears m_decorationToActivate.
    /// </summary>
    [BTSubTree("Idle/ActivateDecoration", typeof(BTNodeConfig))]
    public void ActivateDecorationSubTree(BTBuilder builder) => Branch(builder, "ActivateDecoration", ActivateDecorationSubTree)
        .Condition(() => !IsOnDecoration && !IsAnimated, NotOnDecoration)
        .Condition(() => SelectDecorationToActivate(null))
        .Wrapper("ReleaseDecoToActivate", null, _ => m_decorationToActivate = null).ActiveSelector("WalkToDecoToActivate")
            .Sequence().Condition(() => !IsThere(m_decorationToActivate)).ActionSuccess().End
            .ActionFailure("SelectWalkToActivateDeco", () => SelectWalkToTarget(m_decorationToActivate!.Object, 0, 0))
            .Sequence()
                .Selector("SucceedAnyway").Action(Walk("WalkToActivateDeco", stoppingDist: 1.2f)).ActionSuccess().End
                .Sequence("ProcessClickOnDeco")
                    .Condition(() => IsTargetInRange(m_decorationToActivate!.Object, 1.5f))
                    .Play("ClickAnim", m_animHop)
                    .ActionSuccess("ProcessClickDeco", () => m_decorationToActivate!.ProcessClick());

    /// <summary>
    /// Null without a jump target, or when the target has no Decoration. The conditions above match
    /// with patterns, so null counts as not moving and as not usable on top.
    /// </summary>
    private Decoration? JumpOnDecoration => m_jumpOnDeco?.Get<Decoration>();

    /// <summary>
    /// Null when there is nothing below; UseDecoBelow checks that before it selects.
    /// </summary>
    private Decoration? DecorationBelow => m_decorationBelow?.GetAbove<Decoration>();

    /// <summary>
    /// The angry outburst is built in place and has no method of its own. Its sound and words come
    /// before the animation, and its cooldown keeps it from following on itself at once.
    /// </summary>
    private void ActivitySubTree(BTBuilder builder) => builder
        .WeightedRandomSelector("Activity")
            .SubTree(IdleSubTree)
            .SubTree(IdleActivitySubTree)
            .SubTree(WalkToRandomSubTree)
            .SubTree(LookAtLastDecoSubTree)
            .SubTree(JumpOnTargetSubTree)
            .SubTree(JumpOffTargetSubTree)
            .SubTree(PlayBallSubTree)
            .SubTree(RunAroundSubTree)
            .SubTree(SpeechDialogueSubTree)
            .SubTree(IdleSpeechSubTree)
            .SubTree(UseDecorationSubTree)
            .SubTree(ActivateDecorationSubTree)
            .Sequence("Angry")
                .Condition(() => m_moodAngry > 0 && !IsSeated)
                .Cooldown(5, 5, "AngryMood")
                .ActionSuccess("PlayAudio_hatchling_angry", () => AudioWrapper.Instance.PostEvent("hatchling_idleangry", Object))
                .ActionSuccess("SayAngry", () => SayEmotion(SimSpeechItem.Emotions.Hate))
                .Play("Scared", m_animAngry, 2);

    /// <summary>Nobody rests behind the buttons at the window's sides, unless what they use stands there.</summary>
    private bool IsInSight() => IsOnDecoration || IslandMenus.Instance is not { } menus || !menus.FeatureButtons.Hides(Transform.Position);

    /// <summary>
    /// Both distance and angle have to fit. The jump branch asks this before walking, to skip a
    /// needless walk, and again on arrival.
    /// </summary>
    private bool IsCloseToJumpTarget() => IsTargetInRange(m_jumpOnDeco, 0.2f) && IsInDecoAllowedAngleRange(m_jumpOnDeco);

    /// <summary>
    /// True once the time on the seat exceeds the box's minimum, or when ForceJumpOff is set. With
    /// a minimum of 10, a time of 10 still keeps it seated and 10.1 lets it go. Without a SimBox it
    /// is false, even when forced.
    /// </summary>
    private bool MayJumpOff() => m_jumpOnDeco?.Get<SimBox>() is { } box
        && (m_onDecoTime > box.MinUsageTime || m_tree!.Blackboard.Get<bool>("ForceJumpOff"));

    /// <summary>
    /// Reads m_jumpOnTarget at the moment of sending, so it has to be called before the seat is
    /// released, as both jump branches do.
    /// </summary>
    private void TellSeat(GameEventTypes type) => EventManager.SendEvent(new GameEvent(type, m_jumpOnTarget, Object));

    private void ReleaseUnlessUsed(Status status)
    {
        // After a success the decoration stays claimed, since its use has only begun. A failure or
        // an abort gives it up, so that it doesn't block a later choice.
        if (status != Status.Success)
            ResetDecorationToUse();
    }
}
