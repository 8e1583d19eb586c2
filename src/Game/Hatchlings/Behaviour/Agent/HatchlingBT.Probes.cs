using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>What is below it and around it.</summary>
public sealed partial class HatchlingBT
{
    private const float RayLength = 100;

    private static readonly uint s_decoLayerMask = RoomLayers.MaskOf(RoomLayers.Decoration);
    private static readonly uint s_groundLayerMask = s_decoLayerMask | RoomLayers.MaskOf(RoomLayers.Floor);

    private readonly List<HatchlingBT> m_tempAgents = [];
    private SceneObject? m_decorationBelow;

    private Vector3 ColliderPosition => Transform.Position + m_collider.Center;

    /// <summary>The decoration that it stands on, or none.</summary>
    public SceneObject? CheckOnDecoration(float maxDist)
    {
        if (m_navAgent.MovesObject)
            return null;
        return LookDown(ColliderPosition, s_decoLayerMask) is { } hit && hit.Distance <= m_collider.Radius + maxDist ? hit.Object : null;
    }

    public bool IsAboveGround(float maxDist)
    {
        if (m_navAgent.MovesObject || LookDown(ColliderPosition, s_groundLayerMask) is not { } hit)
            return false;
        // Where one walks may lie a little above the ground that is felt.
        float gap = WalkMap.Current.Nearest(Transform.Position, 1) is { } floor ? MathF.Abs(floor.Y - hit.Point.Y) : 0;
        return hit.Distance > m_collider.Radius + maxDist + gap;
    }

    public bool MustFall() => !IsAnimated && !IsOnDecoration && !DisableFalling && IsAboveGround(0.1f);

    public void StopFalling()
    {
        if (m_rigidBody.IsKinematic)
            return;
        m_rigidBody.IsKinematic = true;
        Transform.Rotation = Quaternion.Identity;
        if (LookDown(ColliderPosition, s_groundLayerMask) is { } hit)
            Transform.Position = hit.Point;
    }

    /// <summary>From the middle of its collider to the furthest corner.</summary>
    public float GetRadius(SceneObject? target)
    {
        if (target == null)
            return 0;
        if (target.Get<Collider>() is not { } collider)
        {
            Log.Error($"Hatchling GetRadius target {target.Name} doesn't have collider!");
            return 0;
        }

        var (min, max) = collider.Bounds;
        return Vector3.Distance(min, max) / 2;
    }

    public bool IsTargetInRange(SceneObject? target, float range) =>
        target is { IsAlive: true }
        && Vector3.Distance(target.Transform.Position, Transform.Position) <= GetRadius(target) + m_navAgent.Radius + range;

    public bool IsPointInRangeOnFloor(Vector3 point, float range)
    {
        var way = point - Transform.Position;
        return new Vector2(way.X, way.Z).LengthSquared() < range * range;
    }

    /// <summary>It stands on a side from which the decoration can be approached.</summary>
    public bool IsInDecoAllowedAngleRange(SceneObject? target)
    {
        if (target?.Get<Decoration>() is not { } decoration || decoration.m_interactionAngleRange is var range && range.Y - range.X <= 0)
            return true;
        var way = Transform.Position - target.Transform.Position;
        float angle = MathF.Atan2(way.Z, way.X) * 180 / MathF.PI;
        if (angle < 0)
            angle += 360;
        return angle >= range.X && angle <= range.Y;
    }

    public bool AreHatchlingsAroundPoint(Vector3 point, float radius)
    {
        m_tempAgents.Clear();
        SimManager.Instance?.GetAgentsInRadius(point, radius, this, m_tempAgents);
        return m_tempAgents.Count > 0;
    }

    public bool AreDancingFriendsAround()
    {
        if (!AreHatchlingsAroundPoint(Transform.Position, 4))
            return false;
        int dancing = 0;
        foreach (var friend in m_tempAgents)
        {
            if (friend.IsDancing && friend.DancingTime > 1.5f)
                dancing++;
        }

        return dancing >= 2;
    }

    /// <summary>Who is sad; possibly this one.</summary>
    public HatchlingBT? GetDepressedAgent()
    {
        foreach (var agent in SimManager.Instance?.Agents ?? [])
        {
            if (agent is { IsAlive: true, IsDeperessed: true })
                return m_depressedAgent = agent;
        }

        return null;
    }

    private RayHit? LookDown(Vector3 from, uint layerMask) => World.Bodies.Cast(new Ray(from, -Vector3.UnitY), RayLength, layerMask);
}
