using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// Keeps a resting piece alive: it sways when something bursts beside it, and stirs by itself now and then. It moves an
/// object of its own between the one that the clips move and the picture.
/// </summary>
public sealed class PieceLife : Component
{
    private const float Stiffness = 300;
    private const float Damping = 9;
    private const float LongestStep = 1 / 60f;
    private const float ReachOfBurst = 1.6f;
    private const float Foot = 0.42f;
    private const float MaxTurn = 9;
    private const float CatchUpPerSecond = 22;
    private const float DepthInFront = -1.2f;

    // X tilts, Y stretches, Z shifts sideways.
    private Vector3 m_place;
    private Vector3 m_speed;
    private Vector2 m_lag;
    private bool m_isHeld;
    private bool m_isInFront;
    private float m_untilStir;
    private float m_height;
    private float m_fallSpeed;

    /// <summary>Is pressed flat where its fall ends. Matchables have clips for that.</summary>
    public Template? DustOnLanding { get; set; }

    /// <summary>Heavy things feel only what hits them.</summary>
    public bool IsSteady { get; set; }

    /// <summary>Everything near a burst is pushed away from it.</summary>
    public static void Burst(Vector3 center, float force = 1)
    {
        LevelManager.Instance?.m_gridView.ForEachTileObject((_, view) =>
        {
            var way = new Vector2(view.Transform.Position.X - center.X, view.Transform.Position.Y - center.Y);
            float distance = way.Length();
            if (distance is > 0.3f and < ReachOfBurst && view.Life is { IsSteady: false } life)
                life.Push(way / distance, force * (1 - distance / ReachOfBurst * 0.5f));
        });
    }

    /// <summary>A blow that the piece outlives.</summary>
    public void Hit() => m_speed += new Vector3(LookRandom.Next(2) == 0 ? -6 : 6, -2.4f, 0);

    public void Push(Vector2 way, float force)
    {
        // A push from above presses it flat, one from the side tilts it over.
        m_speed += new Vector3(-way.X * 10, MathF.Abs(way.Y) * -1.8f + MathF.Abs(way.X) * 1.2f, way.X) * force;
    }

    /// <summary>The piece has been put elsewhere at once: its picture follows softly from where it was.</summary>
    public void ComeFrom(Vector3 place) => m_lag = (place - Transform.Parent!.Position).AsVector2();

    /// <summary>What the finger moves is seen before what makes room, until it has arrived.</summary>
    public void Hold(bool isHeld)
    {
        m_isHeld = isHeld;
        m_isInFront |= isHeld;
        Show();
    }

    protected override void OnFirstRun()
    {
        m_untilStir = LookRandom.Range(2f, 14f);
        m_height = Transform.Parent!.Position.Y;
    }

    protected override void Tick()
    {
        float delta = World.Time.Delta;
        m_untilStir -= delta;
        if (m_untilStir <= 0 && !IsSteady)
            Stir();
        if (DustOnLanding != null && delta > 0)
            WatchFall(delta);
        if (m_speed == Vector3.Zero && m_place == Vector3.Zero && m_lag == Vector2.Zero && m_isInFront == m_isHeld)
            return;
        m_isInFront = m_isHeld || m_isInFront && m_lag != Vector2.Zero;
        m_lag = m_lag.LengthSquared() < 0.0001f ? Vector2.Zero : m_lag * MathF.Exp(-CatchUpPerSecond * delta);
        for (float left = delta; left > 0; left -= LongestStep)
        {
            float step = Math.Min(left, LongestStep);
            m_speed += (m_place * -Stiffness - m_speed * Damping) * step;
            m_place += m_speed * step;
        }

        if (m_speed.LengthSquared() < 0.002f && m_place.LengthSquared() < 0.00002f)
            m_speed = m_place = Vector3.Zero;
        Show();
    }

    private void WatchFall(float delta)
    {
        const float Fast = 4;
        float height = Transform.Parent!.Position.Y;
        float speed = (m_height - height) / delta;
        m_height = height;
        if (m_fallSpeed > Fast && speed < 1)
        {
            m_speed += new Vector3(0, -Math.Min(m_fallSpeed, 12) * 0.3f, 0);
            DustOnLanding.CopyAt(Transform.Position - new Vector3(0, Foot, 0));
        }

        m_fallSpeed = speed;
    }

    private void Stir()
    {
        m_untilStir = LookRandom.Range(7f, 18f);
        m_speed += new Vector3(LookRandom.Next(2) == 0 ? -5 : 5, -2.6f, 0);
    }

    /// <summary>Stands on its foot, so that it is squashed downwards and tilts about its base.</summary>
    private void Show()
    {
        float squash = Math.Clamp(m_place.Y, -0.25f, 0.25f);
        float turn = Math.Clamp(m_place.X * 24, -MaxTurn, MaxTurn);
        float radians = turn * (MathF.PI / 180);
        Transform.LocalScale = new Vector3(1 - squash * 0.8f, 1 + squash, 1);
        Transform.LocalAngle = turn;
        Transform.LocalPosition = new Vector3(m_lag.X + m_place.Z * 0.6f - MathF.Sin(radians) * Foot, m_lag.Y + squash * Foot, m_isInFront ? DepthInFront : 0);
    }
}
