using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Blocks that can be knocked over, and put up again.</summary>
public sealed partial class Pyramid : Component, ITappedInRoom
{
    public float m_rebuildDuration = 1;

    /// <summary>Seconds between one block and the next.</summary>
    public float m_rebuildOffset = 0.2f;

    /// <summary>Lying about for so long, the blocks return by themselves.</summary>
    private const float SecondsInRuins = 30;

    private const float Slack = 0.4f;

    private readonly List<SceneObject> m_blocks = [];
    private readonly List<Vector3> m_defaultPositions = [];
    private readonly List<Vector3> m_defaultRotations = [];
    private float m_secondsInRuins;

    /// <summary>The lowest row first.</summary>
    public IReadOnlyList<SceneObject> Blocks => m_blocks;

    private bool IsInRuins
    {
        get
        {
            for (int i = 0; i < m_blocks.Count; i++)
            {
                if (Vector3.DistanceSquared(m_blocks[i].Transform.LocalPosition, m_defaultPositions[i]) > Slack * Slack)
                    return true;
            }

            return false;
        }
    }

    public void Rebuild()
    {
        m_secondsInRuins = 0;
        for (int i = 0; i < m_blocks.Count; i++)
            Return(m_blocks[i], m_defaultPositions[i], m_defaultRotations[i], i * m_rebuildOffset);
    }

    void ITappedInRoom.OnTapped()
    {
        if (IsInRuins)
            Rebuild();
        else
            KnockOver();
    }

    protected override void OnCreate()
    {
        foreach (var part in Object.Children)
        {
            if (part.Get<Body>() == null)
                continue;
            m_blocks.Add(part);
            m_defaultPositions.Add(part.Transform.LocalPosition);
            m_defaultRotations.Add(part.Transform.LocalAngles);
        }
    }

    protected override void Tick()
    {
        m_secondsInRuins = IsInRuins ? m_secondsInRuins + World.Time.Delta : 0;
        if (m_secondsInRuins > SecondsInRuins)
            Rebuild();
    }

    /// <summary>To one side, the upper blocks farther.</summary>
    private void KnockOver()
    {
        float side = LookRandom.Next(2) == 0 ? -1 : 1;
        foreach (var block in m_blocks)
        {
            float sideways = block.Transform.LocalPosition.Y * LookRandom.Range(0.7f, 1.5f);
            block.Get<Body>()!.Push(new Vector3(side * sideways, LookRandom.Range(0.3f, 1.8f), LookRandom.Range(-0.8f, 0.8f)));
        }
    }

    private void Return(SceneObject block, Vector3 place, Vector3 angles, float delay)
    {
        var body = block.Get<Body>()!;
        var collider = block.Get<BoxCollider>()!;
        body.IsKinematic = true;
        collider.Enabled = false;
        block.StopTweens();
        block.Transform.LocalAngles = TurnNear(angles, block.Transform.LocalAngles);
        block.RotateTo(angles, m_rebuildDuration).SetDelay(delay);
        block.MoveLocal(place, m_rebuildDuration).SetDelay(delay).OnComplete(() =>
        {
            body.IsKinematic = false;
            collider.Enabled = true;
        });
    }

    /// <summary>The same turn in numbers from which no block goes the long way round.</summary>
    private static Vector3 TurnNear(Vector3 to, Vector3 from) =>
        to + new Vector3(ShortWay(from.X - to.X), ShortWay(from.Y - to.Y), ShortWay(from.Z - to.Z));

    private static float ShortWay(float angle) => MathF.IEEERemainder(angle, 360);
}
