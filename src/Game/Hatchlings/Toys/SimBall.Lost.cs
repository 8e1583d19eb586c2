using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A ball never stays where nobody can play with it.</summary>
public sealed partial class SimBall
{
    /// <summary>Further than this from all floor, it isn't in the room any more.</summary>
    private const float BesideFloor = 2;

    /// <summary>Further than this from all floor, it lies behind or under something, and hatchlings walk there in vain.</summary>
    private const float Reach = 0.3f;

    private const float SecondsBetweenLooks = 1;

    /// <summary>So often it must be found hidden or out of reach before it moves: whoever looks for it may have it first.</summary>
    private const int Patience = 3;

    private const float HopSeconds = 1.8f;
    private const float HopSpread = 1.5f;

    private float m_nextLook;
    private int m_timesLost;

    /// <summary>No decoration stands between it and the viewer.</summary>
    public bool IsSeen
    {
        get
        {
            var camera = Camera.Main;
            var screen = camera.WorldToScreen(CenterPosition);
            return World.Bodies.Cast(camera.ScreenRay(new Vector2(screen.X, screen.Y)), layerMask: RoomLayers.MaskOf(RoomLayers.Decoration))?.Object
                is not { } first || first == Object;
        }
    }

    private void ComeBack()
    {
        if (m_deco.IsMoving || World.Time.Time < m_nextLook)
            return;
        m_nextLook = World.Time.Time + SecondsBetweenLooks;
        var place = Transform.Position with { Y = 0 };
        if (WalkMap.Current.Nearest(place, BesideFloor) is not { } floor)
        {
            ResetPosition();
            return;
        }

        m_timesLost = IsSeen && Vector3.Distance(floor, place) < Reach ? 0 : m_timesLost + 1;
        if (m_timesLost < Patience)
            return;
        m_timesLost = 0;
        HopTo(m_resetPosition + new Vector3(LookRandom.Range(-HopSpread, HopSpread), 0, LookRandom.Range(-HopSpread, HopSpread)));
    }

    /// <summary>In a high arc over whatever hides it, however near that stands.</summary>
    private void HopTo(Vector3 place)
    {
        if (m_spCollider is { } shell)
        {
            shell.IsTrigger = true;
            Object.Delay(HopSeconds * 0.7f, () => shell.IsTrigger = false);
        }

        var way = place - Transform.Position;
        m_rb.Velocity = way / HopSeconds - World.Bodies.Gravity * (HopSeconds / 2);
    }
}
