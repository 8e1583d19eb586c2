/*
 * Moves and draws the particles of one effect. Load fetches the shared data and rents room, Play
 * sets the clock to zero, and LateTick then ages the living, lets each emitter bear new ones and
 * ends the effect when neither births nor particles are left. Draw turns the living into sprites.
 * They fill the first m_count places of the rented array, in no fixed order. Particles of emitters
 * that follow are kept in the object's local units, the others in world units, and birth, ageing
 * and drawing must agree on that.
 */
using System.Buffers;
using System.Numerics;

namespace Plumora.Engine;

/// <summary>Small pictures that burst, drift and fade. The object goes when the last one has, unless it is kept.</summary>
public sealed class ParticleEffect : Drawable
{
    /// <summary>
    /// Rented, so it may be longer than asked for and hold old contents; Data.Most is the limit,
    /// not its length.
    /// </summary>
    private Particle[] m_particles = [];
    private int m_count;
    /// <summary>
    /// Births owed by each emitter, as fractions carried from frame to frame.
    /// </summary>
    private float[] m_due = [];
    private float m_time;
    private bool m_isStopped;

    public ParticleData? Data { get; private set; }

    /// <summary>Births go on, or particles are still alive.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Births go on.</summary>
    public bool IsGivingBirth => IsPlaying && !m_isStopped;

    public int Count => m_count;

    /// <summary>Starts with the object's first run; otherwise it waits for <see cref="Play"/>.</summary>
    public bool PlaysAtOnce { get; set; } = true;

    /// <summary>The object stays when the effect is over.</summary>
    public bool IsKept { get; set; }

    public bool IsRealTime { get; set; }

    /// <summary>The place of this object is taken over each frame. When it goes, nothing more is born.</summary>
    public SceneObject? Followed { get; set; }

    /// <summary>A template of the effect, to be kept by pieces and popups.</summary>
    public static Template Template(string name, bool isRect = false) => new(name, made => made.Add<ParticleEffect>().Load(name), isRect);

    /// <summary>An effect at a place in the world.</summary>
    public static ParticleEffect Spawn(string name, Vector3 position, SceneObject? parent = null)
    {
        var made = new SceneObject(name, parent, parent?.Transform is UIRect);
        made.Transform.Position = position;
        return made.Add<ParticleEffect>().Load(name);
    }

    public ParticleEffect Load(string name)
    {
        // An unknown name leaves no data: nothing is born or drawn, and once played the effect is
        // over at its next tick.
        Data = ParticleData.Get(name);
        Color = Data?.TintValue ?? Color.White;
        // The old array must go back before a new one is rented; this also drops living particles,
        // whose emitter numbers belong to the old data.
        Return();
        m_particles = ArrayPool<Particle>.Shared.Rent(Data?.Most ?? 0);
        m_due = new float[Data?.Emitters.Length ?? 0];
        return this;
    }

    /// <summary>
    /// Particles still alive stay, so playing again adds a new burst to them.
    /// </summary>
    public void Play()
    {
        IsPlaying = true;
        m_isStopped = false;
        m_time = 0;
        Array.Clear(m_due);
    }

    /// <summary>Nothing more is born; what lives plays out, or goes at once.</summary>
    public void Stop(bool clear = false)
    {
        // IsPlaying stays true until LateTick finds nothing alive, so even a cleared effect ends
        // only there.
        m_isStopped = true;
        if (clear)
            m_count = 0;
    }

    protected internal override void OnFirstRun()
    {
        if (PlaysAtOnce && !IsPlaying)
            Play();
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        Return();
    }

    protected internal override void LateTick()
    {
        // Moved before any birth, so that new particles start from this frame's place.
        if (Followed is { IsAlive: true } followed)
            Transform.Position = followed.Transform.Position;
        else if (Followed != null)
            Stop();
        if (!IsPlaying)
            return;
        float delta = IsRealTime ? World.Time.RealDelta : World.Time.Delta;
        // Ageing comes before the births, so a new particle is first drawn at age 0 where it was
        // born.
        Age(delta);
        bool isBearing = false;
        // The |= runs each emitter even when an earlier one has already answered true. An emitter
        // still in its delay counts as bearing, which keeps the effect alive through a gap.
        for (int i = 0; i < m_due.Length && !m_isStopped; i++)
            isBearing |= Bear(i, Data!.Emitters[i], delta);
        m_time += delta;
        if (isBearing || m_count > 0)
            return;
        IsPlaying = false;
        if (!IsKept)
            Object.Remove();
    }

    protected internal override void Draw(DrawList list)
    {
        if (Data == null)
            return;
        var scale = Transform.WorldScale;
        for (int i = 0; i < m_count; i++)
        {
            ref readonly var particle = ref m_particles[i];
            var emitter = Data.Emitters[particle.Emitter];
            if (SpriteOf(emitter, particle.Picture) is not { } sprite)
                continue;
            // Stays below 1, since Age removes a particle as soon as its age reaches its life.
            float share = particle.Age / particle.Life;
            var grow = emitter.GrowKeys?.At(share) ?? Vector4.One;
            var fade = emitter.FadeKeys is { } keys ? Color.FromVector(keys.At(share)) : Color.White;
            // An emitter that isn't tinted still takes the opacity of the effect's colour.
            var color = particle.Color * fade * (emitter.Tinted ? Color : Color.White.WithAlpha(Color.A));
            // Both branches below come to the same size in the interface: the one that follows
            // skips this division, the other multiplies by LocalUnits again.
            float unit = particle.Size / GameScreen.UnitsPerWorldUnit;
            if (emitter.Follows && Transform is UIRect)
                unit = particle.Size;
            float angle = emitter.Aims ? MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) : particle.Angle * (MathF.PI / 180);
            var place = Matrix4x4.CreateScale(unit * grow.X, unit * grow.Y, 1) * Matrix4x4.CreateRotationZ(angle);
            if (emitter.Follows)
            {
                place.Translation = new Vector3(particle.Position.X, particle.Position.Y, 0);
                place *= Transform.WorldMatrix;
            }
            else
            {
                // The position is already in the world, so only the object's scale is applied
                // here, and the translation is set last to keep it unscaled.
                place *= Matrix4x4.CreateScale(scale.X * LocalUnits, scale.Y * LocalUnits, 1);
                place.Translation = particle.Position;
            }

            list.Add(sprite, place, color, emitter.Glows ? BlendMode.Additive : BlendMode.Normal);
        }
    }

    /// <summary>Local units of the object for a world unit: the interface counts in hundredths.</summary>
    private float LocalUnits => Transform is UIRect ? GameScreen.UnitsPerWorldUnit : 1;

    private static Sprite? SpriteOf(ParticleEmitter emitter, int picture)
    {
        // Looked up at the first draw and kept on the emitter, so effects that share the data
        // share the pictures too.
        emitter.Sprites ??= Array.ConvertAll(emitter.Art, Pictures.Get);
        return emitter.Sprites.Length > 0 ? emitter.Sprites[picture] : null;
    }

    /// <summary>
    /// Answers whether the emitter may still bear, not whether it just did.
    /// </summary>
    private bool Bear(int index, ParticleEmitter emitter, float delta)
    {
        float before = m_time - emitter.Delay, now = before + delta;
        if (now <= 0)
            return true;
        // True in just one frame of a play, the one that crosses the delay: with a delay of 0.5,
        // time 0.49 and delta 0.02, before is -0.01 and now 0.01.
        if (before <= 0)
        {
            for (int i = 0; i < emitter.Burst; i++)
                Add(index, emitter);
        }

        if (emitter.Seconds >= 0 && before > emitter.Seconds)
            return false;
        // At a rate of 30 and a delta of 0.02 each frame adds 0.6: the second reaches 1.2, bears
        // one and keeps 0.2.
        m_due[index] += emitter.Rate * delta;
        while (m_due[index] >= 1)
        {
            m_due[index]--;
            Add(index, emitter);
        }

        return true;
    }

    private void Add(int index, ParticleEmitter emitter)
    {
        // When full, the birth is dropped and not made up for later.
        if (m_count == Data!.Most)
            return;
        float toward = Pick(emitter.Toward) * (MathF.PI / 180);
        var way = new Vector3(MathF.Cos(toward), MathF.Sin(toward), 0);
        var from = way * Pick(emitter.Radius)
            + new Vector3(Between(-1, 1) * emitter.Box[0], Between(-1, 1) * emitter.Box[^1], 0);
        float units = LocalUnits;
        // Life has a floor because Draw divides by it. Without Follows the place goes through the
        // object's transform, but the direction of flight is only scaled, not turned with the
        // object.
        m_particles[m_count++] = new Particle
        {
            Emitter = index,
            Life = Math.Max(0.01f, Pick(emitter.Life)),
            Position = emitter.Follows ? from * units : Transform.ToWorld(from * units),
            Velocity = way * Pick(emitter.Speed) * (emitter.Follows ? units : Transform.WorldScale.Y * units),
            Size = Pick(emitter.Size),
            Angle = Pick(emitter.Angle),
            Spin = Pick(emitter.Spin),
            Picture = emitter.Art.Length > 1 ? LookRandom.Next(emitter.Art.Length) : 0,
            Color = emitter.ColorValues.Length > 0 ? emitter.ColorValues[LookRandom.Next(emitter.ColorValues.Length)] : Color.White,
        };
    }

    private void Age(float delta)
    {
        float gravityScale = Transform.WorldScale.Y * LocalUnits;
        // Backwards, because a dead particle's place is filled with the last one, which has then
        // already been aged in this frame.
        for (int i = m_count - 1; i >= 0; i--)
        {
            ref var particle = ref m_particles[i];
            particle.Age += delta;
            if (particle.Age >= particle.Life)
            {
                particle = m_particles[--m_count];
                continue;
            }

            var emitter = Data!.Emitters[particle.Emitter];
            // Held at 0 so that a long frame can't turn the flight round: drag 30 and delta 0.05
            // would give -0.5.
            particle.Velocity *= Math.Max(0, 1 - emitter.Drag * delta);
            particle.Velocity.Y += emitter.Gravity * delta * (emitter.Follows ? LocalUnits : gravityScale);
            particle.Position += particle.Velocity * delta;
            particle.Angle += particle.Spin * delta;
        }
    }

    /// <summary>Effects come and go with every match, so their room is used again.</summary>
    private void Return()
    {
        // The empty array was never rented. Putting it back in place afterwards keeps a second
        // call from returning the same array twice.
        if (m_particles.Length > 0)
            ArrayPool<Particle>.Shared.Return(m_particles);
        m_particles = [];
        m_count = 0;
    }

    /// <summary>
    /// A range of a single number works too, as both ends are then the same.
    /// </summary>
    private static float Pick(float[] range) => Between(range[0], range[^1]);

    private static float Between(float least, float most) => least + (most - least) * LookRandom.NextFloat();

    private struct Particle
    {
        public int Emitter;
        public int Picture;
        public float Age;
        public float Life;
        public Vector3 Position;
        public Vector3 Velocity;
        public float Size;
        public float Angle;
        public float Spin;
        public Color Color;
    }
}
