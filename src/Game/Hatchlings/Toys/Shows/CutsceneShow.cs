using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A show that is a cutscene. It plays to its end, also when it is called off.</summary>
public abstract class CutsceneShow : DecorationShow
{
    public Template m_template = null!;

    protected Cutscene? m_cutscene;

    protected override void StartShow(HatchlingBT hatchling)
    {
        m_cutscene = m_template.Copy<Cutscene>();
        StartCutscene(m_cutscene, hatchling);
        m_cutscene.Finished += EndCutscene;
        m_cutscene.Play();
    }

    protected override void Break()
    {
        m_cutscene?.Object.Remove();
        m_cutscene = null;
    }

    /// <summary>Hands out the parts.</summary>
    protected abstract void StartCutscene(Cutscene cutscene, HatchlingBT hatchling);

    protected static void Bind(Cutscene cutscene, string group, SceneObject? actor) =>
        cutscene.Object.FindChildRecursively(group)?.Get<ActorGroup>()?.Actor = actor;

    private void EndCutscene()
    {
        Break();
        Complete();
    }
}
