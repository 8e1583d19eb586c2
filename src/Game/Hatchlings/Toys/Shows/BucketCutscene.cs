using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Something to jump into: the hatchling belongs to it until it is out again.</summary>
public sealed partial class BucketCutscene : CutsceneShow
{
    /// <summary>What shakes while somebody is inside.</summary>
    public SceneObject? m_bucket;

    private SceneObject? m_hatchlingOrigParent;

    protected override void StartCutscene(Cutscene cutscene, HatchlingBT hatchling)
    {
        Bind(cutscene, "Skeleton Group", hatchling.SkelAnim.Object);
        Bind(cutscene, "Hatchling Group", hatchling.Object);
        Bind(cutscene, "Bucket Group", Object);
        Bind(cutscene, "Bucket Sprite Group", m_bucket);
        if (cutscene.Object.FindChildRecursively("HatchlingInitial") is { } mark)
        {
            mark.PlaceLike(hatchling.Object);
            mark.Transform.LocalScale = hatchling.Transform.LocalScale;
        }

        m_hatchlingOrigParent = hatchling.Object.Parent;
        hatchling.Object.SetParent(Object);
    }

    protected override void Break()
    {
        base.Break();
        if (m_hatchling is not { IsAlive: true } hatchling)
            return;
        hatchling.Object.SetParent(m_hatchlingOrigParent is { IsAlive: true } ? m_hatchlingOrigParent : null);
        hatchling.Transform.LocalAngles = Vector3.Zero;
        hatchling.Transform.LocalScale = Vector3.One;
    }
}
