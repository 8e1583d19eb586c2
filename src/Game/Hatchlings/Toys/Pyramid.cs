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

    private readonly List<Vector3> m_defaultPositions = [];
    private readonly List<Vector3> m_defaultRotations = [];

    public void Rebuild()
    {
        for (int i = 0; i < m_defaultPositions.Count; i++)
            Return(Object.Children[i], m_defaultPositions[i], m_defaultRotations[i], i * m_rebuildOffset);
    }

    void ITappedInRoom.OnTapped() => Rebuild();

    protected override void OnCreate()
    {
        foreach (var block in Object.Children)
        {
            m_defaultPositions.Add(block.Transform.LocalPosition);
            m_defaultRotations.Add(block.Transform.LocalAngles);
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
