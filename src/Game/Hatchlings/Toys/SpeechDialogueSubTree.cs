using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Meets another hatchling and talks with it in turns.</summary>
public sealed class SpeechDialogueSubTree : BTSubTreeBase
{
    private const float LineSeconds = 2;

    /// <summary>Somebody who has heard nothing for this long goes away.</summary>
    private const float Patience = 20;

    private SimSpeechDialogue? m_speechDialogue;
    private Vector3 m_speechDialoguePos;
    private bool m_isAtSpeechDialoguePos;
    private BehaviourTree m_tree = null!;

    public HatchlingConfig? Config => m_self.Config;

    public SimSpeechDialogue? Dialogue => m_speechDialogue;

    /// <summary>Somebody waits for it to come and talk.</summary>
    public bool IsInvited => m_speechDialogue is { isCanceled: false } dialogue && dialogue.second == this && !IsSpeechDialogueComplete();

    private SpeechDialogueSubTree? Partner => m_speechDialogue?.GetOther(this);

    /// <summary>Nothing keeps it from coming.</summary>
    private bool IsFree => m_speechDialogue is null or { isCanceled: true } && m_self is { IsAtHand: true, IsDeperessed: false };

    public override void BuildSubTree(BTBuilder builder)
    {
        m_tree = builder.Tree;
        var talk = builder.Sequence("SpeechDialogue")
            .Condition(() => !m_self.IsOnDecoration, "Not_IsOnDecoration")
            .Condition(SelectDialogue, "SelectDialogue")
            .Wrapper("CancelSpeechDialogue", null, CancelWhenAborted)
                .Sequence("SpeechDialogueInProgress")
                    .ActionSuccess("SelectWalkToDialogue", () => m_tree.Blackboard.Set("WalkToTarget", m_speechDialoguePos))
                    .Selector()
                        .Action(new WalkToAction("WalkToDialogue", "WalkToTarget", m_self.AnimWalk, m_self.Acceleration * 2))
                        .ActionFailure("CancelSpeechDialogue", Cancel)
                    .End
                    .ActionSuccess("SetAtSpeechDialoguePlace", Arrive)
                    .ActionSuccess("PlayAudio_hatchling_idlelove", () => AudioWrapper.Instance.PostEvent("hatchling_idlelove", Object))
                    .Action(FacePartner("Love", m_self.AnimLove));
        AddWaiting(talk);
        AddTalking(talk);
    }

    /// <summary>Goes on with a dialogue, joins one, or begins one with whoever is free.</summary>
    public bool SelectDialogue()
    {
        if (IsSpeechDialogueComplete())
            m_speechDialogue = null;
        if (m_speechDialogue is { isCanceled: false })
            return true;
        if (FindPartner() is not { } partner
            || SimManager.Instance!.SpeechData.GetRandomDialogueItem(Config?.SpeechGroups ?? []) is not { } drawn)
        {
            return false;
        }

        var dialogue = new SimSpeechDialogue { first = this, second = partner, speech = drawn.speech, nameInEditor = drawn.nameInEditor };
        var middle = ((Transform.Position + partner.Transform.Position) / 2) with { Y = 0 };
        // Each on its own side, so that they don't run into each other.
        var half = Transform.Position.X <= partner.Transform.Position.X ? Vector3.UnitX : -Vector3.UnitX;
        Join(dialogue, middle - half);
        partner.Join(dialogue, middle + half);
        return true;
    }

    public bool IsSpeechDialogueComplete() => m_speechDialogue is { } dialogue && dialogue.index >= dialogue.speech.Length;

    public void SayDialogue(SimSpeechDialogue? dialogue) => m_speechDialogue = dialogue;

    /// <summary>False when the other one's line is next.</summary>
    public bool SaySpeechDialogueItem()
    {
        if (m_speechDialogue is not { } dialogue || IsSpeechDialogueComplete() || dialogue.index % 2 != (dialogue.first == this ? 0 : 1))
            return false;
        var line = dialogue.speech[dialogue.index];
        string text = line.LocalizedText
            .Replace("<first>", dialogue.first?.Config?.DisplayName, StringComparison.Ordinal)
            .Replace("<second>", dialogue.second?.Config?.DisplayName, StringComparison.Ordinal);
        m_self.SayText(text, line.icon, LineSeconds);
        dialogue.m_lastTime = World.Time.Time;
        return true;
    }

    private void AddWaiting(BTBuilder builder) => builder
        .Selector("WaitForDialogueWithOther")
            .Sequence()
                .Repeat(3)
                    .Condition(() => Partner is not { m_isAtSpeechDialoguePos: true })
                    .Action(FacePartner("WaitForDialogueWithOther", m_self.AnimIdle))
                .End
                .ActionFailure("SpeechDialogOtherDidNotCome", Cancel)
            .End
            .ActionSuccess();

    private void AddTalking(BTBuilder builder) => builder
        .Action(new BTAction("LockExternalSpeechRes") { onUpdate = LockSpeech })
        .Wrapper("UnlockExternalSpeechRes", null, _ => SimManager.Instance?.UnlockResource(Object, SimManager.Instance.ExtSpeechResource))
            .Repeat(int.MaxValue)
                .Condition(IsInProgress)
                .Selector()
                    .Sequence()
                        .Condition(() => World.Time.Time - m_speechDialogue!.m_lastTime > LineSeconds && SaySpeechDialogueItem())
                        .Action(FacePartner("Say", m_self.AnimSay))
                        .ActionSuccess("GoToNextSpeechDialogItem", () => m_speechDialogue!.index++)
                        .ActionSuccess("SelectLookAtAnim", () => m_self.SelectLookAtAnimation(Partner?.Object))
                        .Action(new PlayAnimationAction("LookAtOther", "LookAtAnim", flipXTarget: "LookAt", isAnimFromBlackboard: true))
                    .End
                    .ActionSuccess("SUCCESS", Listen);

    private static PlayAnimationAction FacePartner(string name, string animation) => new(name, animation, flipXTarget: "LookAt");

    private SpeechDialogueSubTree? FindPartner()
    {
        foreach (var agent in SimManager.Instance?.Agents ?? [])
        {
            if (agent != m_self && agent.Get<SpeechDialogueSubTree>() is { IsFree: true } free)
                return free;
        }

        return null;
    }

    private void Join(SimSpeechDialogue dialogue, Vector3 place)
    {
        dialogue.m_lastTime = World.Time.Time;
        m_speechDialogue = dialogue;
        m_speechDialoguePos = m_self.FindStandingPlace(place);
        m_isAtSpeechDialoguePos = false;
    }

    private void Arrive()
    {
        m_isAtSpeechDialoguePos = true;
        m_self.SelectLookAtAnimation(Partner?.Object);
    }

    /// <summary>Only who begins needs the room's silence, and waits for it; the other one answers in it.</summary>
    private Status LockSpeech()
    {
        if (m_speechDialogue?.first != this || SimManager.Instance!.LockResource(Object, SimManager.Instance.ExtSpeechResource, 1))
            return Status.Success;
        if (!IsInProgress())
            return Status.Failure;
        Listen();
        return Status.Running;
    }

    private bool IsInProgress()
    {
        if (m_speechDialogue is not { isCanceled: false } dialogue || IsSpeechDialogueComplete())
            return false;
        if (World.Time.Time - dialogue.m_lastTime > Patience)
            dialogue.isCanceled = true;
        return !dialogue.isCanceled;
    }

    private void Listen()
    {
        if (m_self.SkelAnim.GetCurrent(0) is null or { IsEnded: true })
            m_self.SkelAnim.SetAnimation(0, m_self.AnimIdle, loop: true);
    }

    private void CancelWhenAborted(Status status)
    {
        if (status == Status.Aborted)
            Cancel();
    }

    private void Cancel() => m_speechDialogue?.isCanceled = true;
}
