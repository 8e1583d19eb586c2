using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Something to drink, through a straw.</summary>
public sealed partial class DrinkCutscene : CutsceneShow
{
    public SceneObject? m_straw;
    public string m_audioEventOnInteraction = "";

    protected override void StartCutscene(Cutscene cutscene, HatchlingBT hatchling)
    {
        AudioWrapper.Instance.PostEvent(m_audioEventOnInteraction);
        cutscene.Transform.Position = Transform.Position;
        Bind(cutscene, "Hatchling Group", hatchling.Object);
        Bind(cutscene, "Straw Group", m_straw);
        m_deco.AllowDragging = false;
    }

    protected override void Break()
    {
        base.Break();
        m_deco.AllowDragging = true;
    }
}
