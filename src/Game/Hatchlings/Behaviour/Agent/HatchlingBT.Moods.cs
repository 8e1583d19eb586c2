using GameBT;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Sadness and comfort, sleep, and dancing.</summary>
public sealed partial class HatchlingBT
{
    private HatchlingBT? m_depressedAgent;
    private bool m_isDancing;
    private float m_walkingTime;
    private float m_maxWalkingTime;

    /// <summary>Dances to cheer up somebody.</summary>
    public bool IsDancing
    {
        get => m_isDancing;
        set
        {
            m_isDancing = value;
            if (!value)
                DancingTime = 0;
        }
    }

    public float DancingTime { get; set; }

    public bool IsDeperessed { get; set; }

    public void AddWalkingTime(float seconds) => m_walkingTime += seconds;

    /// <summary>Rested: the next walks are shorter.</summary>
    public void ResetWalkingTime()
    {
        m_walkingTime = 0;
        m_maxWalkingTime = LookRandom.Range(15f, 25f);
    }

    /// <summary>Now and then one of them is sad, until two friends dance beside it or enough time has passed.</summary>
    [BTSubTree("Depressed", typeof(BTDepressedNodeConfig))]
    public void DepressedSubTree(BTBuilder builder)
    {
        var config = Habit<BTDepressedNodeConfig>(DepressedSubTree);
        Branch(builder, "Depressed", config)
            .Condition(HasLanded, Landed)
            .Cooldown(config.minCooldown, config.maxCooldown, "DepressedCooldown")
            .Condition(static () => LookRandom.NextFloat() < 0.3f && SimManager.Instance is { Agents.Count: > 2 })
            .Condition(() => SimManager.Instance!.LockResource(Object, SimManager.Instance.DepressedResource, 1))
            .ActionSuccess("SetDepressed", () => IsDeperessed = true)
            .Wrapper(null, null, StopBeingSad).Selector()
                .Parallel(Parallel.Policy.All, Parallel.Policy.One, "Depressed", tickTerminated: true)
                    .ActionSuccess("PlayAudio_hatchling_sad", SoundSad)
                    .Play("Sad", m_animSad, PlayAnimationAction.Endless)
                    .Selector()
                        .Sequence()
                            .Cooldown(5, 5, "DepressedEmotion")
                            .ActionSuccess("SayDepressed", () => SayEmotion(SimSpeechItem.Emotions.Sad))
                            .End
                        .ActionSuccess()
                        .End
                    .Condition(() => !AreDancingFriendsAround(), "AreDancingFriendsAround")
                    .Sequence().Wait(20).ActionFailure("DepressedTimeout", () => IsDeperessed = false).End
                    .End
                .Sequence("DepressedFinished")
                    .Condition(() => IsDeperessed)
                    .ActionSuccess("SayHappy", () => SayEmotion(SimSpeechItem.Emotions.Happy))
                    .Sequence().Sound("hatchling_idlelove").Play("Love", m_animLove);
    }

    [BTSubTree("HelpToDepressed", typeof(BTNodeConfig))]
    public void HelpToDepressedSubTree(BTBuilder builder) => Branch(builder, "HelpToDepressed", HelpToDepressedSubTree)
        .Condition(HasLanded, Landed)
        .Condition(() => GetDepressedAgent() != null)
        .ActiveSelector()
            .Sequence("HelpToDepressedFinished")
                .Condition(() => !IsFriendSad)
                .SubTree(LookAtFriend)
                .End
            .Sequence("HelpToDepressedDancing")
                .Condition(() => IsFriendSad)
                .Condition(() => IsTargetInRange(m_depressedAgent?.Object, 2), "IsCloseToDepressedAgent")
                .ActionSuccess("SetDancing", () => IsDancing = true)
                .Wrapper("ResetDancing", null, _ => IsDancing = false).Sequence("DancingAnimations")
                    .Play("StartDancing", m_animStartDance)
                    .Play("Dancing", m_animDance, 2)
                    .End.End
                .End
            .Sequence("HelpToDepressedWalkToTarget")
                .Condition(() => !IsOnDecoration && !IsAnimated, "Not_IsOnDecoration")
                .ActiveSelector()
                    .ActionFailure("SelectWalkToDepressed", () => SelectWalkToTarget(m_depressedAgent?.Object, 1, 2))
                    // With others in the way, it looks on for a while from where it is.
                    .Selector().Action(Walk("WalkToDeco", 2)).SubTree(LookAtFriend);

    /// <summary>After much walking it may take a nap.</summary>
    [BTSubTree("Tired", typeof(BTNodeConfig))]
    public void TiredSubTree(BTBuilder builder) => Branch(builder, "Tired", TiredSubTree)
        .Condition(() => !IsAnimated && m_walkingTime > m_maxWalkingTime, "IsTired")
        .Condition(() =>
        {
            ResetWalkingTime();
            return LookRandom.NextFloat() < 0.2f;
        })
        .Sound("hatchling_fallasleep")
        .Play("SleepBefore", m_animBeforeSleep)
        .Selector().Wrapper(Speech, null, StopSpeaking).Sequence()
            .Sound("hatchling_sleep")
            .Selector("SucceedAnyway")
                .Sequence("SayZzzzz")
                    .Condition(MaySpeak, Speech)
                    .ActionSuccess("Zzzz", () => SayText("Zzzz-z-z", null, 3))
                    .End
                .ActionSuccess()
                .End
            .Play("Sleep", m_animSleep)
            .Sound("hatchling_wakeup")
            .Play("WakeUp", m_animWakeUp)
            .Play("SleepAfter", m_animAfterSleep)
            .End.End.End
        .ActionSuccess("SleepEnd", () =>
        {
            ResetWalkingTime();
            ClearSpeechItems();
        });

    [BTSubTree("DanceExternal", typeof(BTNodeConfig))]
    public void DanceSubTree(BTBuilder builder) => Branch(builder, "Dancing", DanceSubTree)
        .Condition(() => m_wantDancing && !IsAnimated, "WantDancing")
        .Play("StartDance", m_animStartDance)
        .Play("Dance", m_animDance, 2)
        .Play("DanceAfter", m_animDanceAfter)
        .ActionSuccess("DanceEnd", () =>
        {
            m_wantDancing = false;
            m_walkingTime = 0;
        });

    private void LookAtFriend(BTBuilder builder) => builder
        .Sequence()
            .ActionSuccess("SelectLookAtAnim", () => SelectLookAtAnimation(m_depressedAgent?.Object))
            .PlayChosen("LookAtLastDeco", "LookAtAnim", "LookAt");

    private bool IsFriendSad => m_depressedAgent is { IsAlive: true, IsDeperessed: true };

    private void StartWalkingTime()
    {
        m_maxWalkingTime = LookRandom.Range(30f, 35f);
        m_walkingTime = -LookRandom.NextFloat();
    }

    private void SoundSad()
    {
        if (!AudioWrapper.Instance.isEventActive("hatchling_sad", Object))
            AudioWrapper.Instance.PostEvent("hatchling_sad", Object);
    }

    private void StopBeingSad(Status status)
    {
        IsDeperessed = false;
        SimManager.Instance?.UnlockResource(Object, SimManager.Instance.DepressedResource);
    }
}
