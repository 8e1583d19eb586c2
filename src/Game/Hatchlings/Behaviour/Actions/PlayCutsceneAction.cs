using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Plays a cutscene in which the agent has the leading part, and the room's camera that of the camera.</summary>
public sealed class PlayCutsceneAction(string name, Template cutscene) : BTAction(name)
{
    private HatchlingBT m_hatchling = null!;
    private Cutscene? m_cutscene;
    private bool m_done;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_hatchling = Tree.m_agent.Get<HatchlingBT>()!;
        m_hatchling.TakeOver(this);
        // Aborting the tree, as others do who borrow the hatchling, would end this very action.
        m_hatchling.IsInShow = true;
        m_hatchling.IsExternalSpeechEnabled = false;
        m_done = false;
        m_cutscene = cutscene.Copy<Cutscene>();
        m_cutscene.Finished += OnFinished;
        Cast("Main Hatchling Group", Tree.m_agent);
        if (Camera.Main != Camera.Interface)
            Cast("Camera Group", Camera.Main.Object);
        m_cutscene.Play();
    }

    protected override Status Update() => m_done ? Status.Success : Status.Running;

    protected internal override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        if (m_cutscene == null)
            return;
        m_cutscene.Object.Remove();
        m_cutscene = null;
        m_hatchling.LetGo(this);
        m_hatchling.IsInShow = false;
        m_hatchling.IsExternalSpeechEnabled = true;
    }

    private void OnFinished()
    {
        m_done = true;
        // The tree goes on, and finds that this is over.
        m_hatchling.IsInShow = false;
    }

    private void Cast(string part, SceneObject actor)
    {
        if (m_cutscene!.Object.FindChildRecursively(part)?.Get<ActorGroup>() is not { } group)
            return;
        group.Actor?.SetActive(false);
        group.Actor = actor;
    }
}
