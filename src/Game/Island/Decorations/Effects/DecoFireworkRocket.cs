/*
 * Flies one rocket from its tube to a random height and back to the start. Launch waits, plays
 * tube and fuse, and sets off the launch effect and the climb after the same m_delay; the end of
 * the climb calls Burst, which leaves the firework behind and resets the rocket through Init.
 * IsOnItsWay is true from the order on, thus also during the wait.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Burns its fuse, climbs, bursts, and stands in its tube again.</summary>
public sealed class DecoFireworkRocket : Component
{
    private Vector3 m_initPosition;
    private Vector3 m_targetPosition;

    public SceneObject m_initPositionReference = null!;
    public ClipPlayer? m_fireworkTubeAnimation;
    public ClipPlayer? m_fuselineAnimation;
    public Template? m_launchEffect;
    public Template m_fireworkEffect = null!;

    /// <summary>Degrees.</summary>
    public Vector3 m_launchEffectAngle = new(-90, 0, 0);

    public float m_minY = 3;
    public float m_maxY = 5.5f;
    public float m_minFlytime = 0.25f;
    public float m_maxFlytime = 1;

    /// <summary>From the spark to the start; as long as the fuse burns, where there is one.</summary>
    public float m_delay = 0.5f;

    /// <summary>From the order to the burst.</summary>
    public bool IsOnItsWay { get; private set; }

    /// <summary>
    /// The waits add up: with delayedLaunch 1, m_delay 0.5 and a flight of 0.25 to 1 second, the
    /// burst comes 1.75 to 2.5 seconds after the call.
    /// </summary>
    public void Launch(float delayedLaunch)
    {
        IsOnItsWay = true;
        Object.Delay(delayedLaunch, () =>
        {
            Play(m_fireworkTubeAnimation);
            Play(m_fuselineAnimation);
            Object.Delay(m_delay, MakeLaunchEffect);
            // Drawn anew for each flight, so the heights differ from one launch to the next.
            m_targetPosition = Climb(Transform.Position);
            Object.Move(m_targetPosition, LookRandom.Range(m_minFlytime, m_maxFlytime)).SetEase(Ease.InQuad).SetDelay(m_delay).OnComplete(Burst);
        });
    }

    public void Init()
    {
        m_fuselineAnimation?.Transform.LocalScale = Vector3.One;
        // Read again each time, so a rocket whose tube has been moved returns to the new place.
        m_initPosition = m_initPositionReference.Transform.Position;
        Transform.Position = m_initPosition;
    }

    protected override void OnCreate()
    {
        // The length of the fuse's first clip replaces the set delay; without a fuse or a clip,
        // m_delay stays.
        if (m_fuselineAnimation is { Clips: [var fuse, ..] })
            m_delay = fuse.Length;
        m_initPosition = m_initPositionReference.Transform.Position;
        m_targetPosition = Climb(m_initPosition);
    }

    private static void Play(ClipPlayer? player)
    {
        // A missing player, one still playing or one without a default clip is passed over.
        if (player is { IsPlaying: false, DefaultClip: { } clip })
            player.Play(clip);
    }

    /// <summary>
    /// Only the height changes: from Y 1 the defaults lead to somewhere between 4 and 6.5.
    /// </summary>
    private Vector3 Climb(Vector3 start) => start with { Y = start.Y + LookRandom.Range(m_minY, m_maxY) };

    private void MakeLaunchEffect()
    {
        if (m_launchEffect?.Copy() is not { } effect)
            return;
        effect.Transform.Position = Transform.Position;
        effect.Transform.LocalAngles = m_launchEffectAngle;
    }

    private void Burst()
    {
        IsOnItsWay = false;
        m_fireworkEffect.Copy().Transform.Position = Transform.Position;
        Init();
    }
}
