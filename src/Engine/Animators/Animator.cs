using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Plays an object through named states. Triggers, flags and numbers lead from state to state; the clip of a state moves
/// the object's children and calls operations of its components. What it doesn't know is skipped.
/// </summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, float> m_values = [];
    private readonly List<Part> m_parts = [];
    private Playing[] m_playing = [];

    /// <summary>Set when the object is built; see <see cref="Load"/>.</summary>
    public AnimatorData? Data { get; private set; }

    public float Speed { get; set; } = 1;

    /// <summary>Moves on while game time stands still.</summary>
    public bool IsRealTime { get; set; }

    /// <summary>Every event of the clips, also those that no component answers.</summary>
    public event Action<string>? EventRaised;

    public Animator Load(string name)
    {
        Data = AnimatorData.Get(name);
        m_values.Clear();
        m_playing = new Playing[Data?.Layers.Count ?? 0];
        for (int i = 0; i < m_playing.Length; i++)
            m_playing[i] = new Playing();
        return this;
    }

    public IReadOnlyList<AnimatorClip> Clips => Data?.Clips ?? [];

    public bool HasParameter(string name) => Data?.Parameters.ContainsKey(name) ?? false;

    public void SetTrigger(string name) => SetNumber(name, 1);

    public void ResetTrigger(string name) => SetNumber(name, 0);

    public void SetFlag(string name, bool value) => SetNumber(name, value ? 1 : 0);

    public bool GetFlag(string name) => GetNumber(name) != 0;

    public void SetNumber(string name, float value)
    {
        if (HasParameter(name))
            m_values[name] = value;
    }

    public float GetNumber(string name) => m_values.GetValueOrDefault(name);

    /// <summary>The name of the present state, or an empty text for a layer that isn't there.</summary>
    public string GetState(int layer = 0) =>
        layer < m_playing.Length && Data!.Layers[layer].States is { Length: > 0 } states ? states[m_playing[layer].State].Name : "";

    /// <summary>Goes to a state at once, without a parameter.</summary>
    public void Play(string state, int layer = 0)
    {
        if (layer < m_playing.Length && Data!.Layers[layer].Find(state) is >= 0 and var found)
            Enter(layer, found);
    }

    /// <summary>
    /// Goes where its parameters lead before the next step, for what has just come into view: else it would be seen for a frame
    /// as it was built.
    /// </summary>
    public void ShowAtOnce()
    {
        for (int layer = 0; layer < m_playing.Length; layer++)
        {
            if (Settle(layer) is { } clip)
                Show(clip, m_playing[layer].Time);
        }
    }

    protected internal override void Tick()
    {
        if (Data == null)
            return;
        float delta = (IsRealTime ? World.Time.RealDelta : World.Time.Delta) * Speed;
        for (int layer = 0; layer < m_playing.Length && IsAlive; layer++)
            Step(layer, delta);
    }

    /// <summary>The clip of the state that the parameters lead to.</summary>
    private AnimatorClip? Settle(int layer)
    {
        var playing = m_playing[layer];
        var states = Data!.Layers[layer].States;
        if (states.Length == 0)
            return null;
        if (!playing.HasBegun)
            Enter(layer, playing.State);
        for (int changes = 0; changes < states.Length && Change(layer, states[playing.State]); changes++)
        {
        }

        return states[playing.State].Clip;
    }

    private void Step(int layer, float delta)
    {
        if (Settle(layer) is not { } clip)
            return;
        var playing = m_playing[layer];
        float before = playing.HasMoved ? playing.Time : -1;
        playing.HasMoved = true;
        playing.Time += delta;
        bool wraps = clip.Loop && playing.Time >= clip.Length && clip.Length > 0;
        float to = playing.Time;
        if (wraps)
            playing.Time %= clip.Length;
        Show(clip, playing.Time);
        Raise(playing, clip, before, to);
        if (wraps)
            Raise(playing, clip, -1, playing.Time);
    }

    private bool Change(int layer, AnimatorState state) =>
        !state.IsFinal && Take(layer, Data!.Layers[layer].FromAny, state) || Take(layer, state.Changes, state);

    private bool Take(int layer, AnimatorChange[] changes, AnimatorState state)
    {
        var playing = m_playing[layer];
        foreach (var change in changes)
        {
            if (change.AtEnd)
            {
                if (state.Clip != null && playing.Time < state.Clip.Length)
                    continue;
            }
            else if (GetFlag(change.When) != change.WhenValue)
            {
                continue;
            }
            else if (Data!.Parameters[change.When] == AnimatorParameter.Trigger)
            {
                m_values[change.When] = 0;
            }

            int next = Data!.Layers[layer].Find(change.To);
            if (next == playing.State && !change.AtEnd && Data.Parameters[change.When] != AnimatorParameter.Trigger)
                continue;
            Enter(layer, next);
            return true;
        }

        return false;
    }

    private void Enter(int layer, int state)
    {
        var playing = m_playing[layer];
        var states = Data!.Layers[layer].States;
        if (playing.HasBegun && states[playing.State].Clip is { } left)
            Rest(left);
        playing.HasBegun = true;
        playing.HasMoved = false;
        playing.State = state;
        playing.Runs++;
        playing.Time = states[state] is { Clip: { } clip, Offset: { } offset } ? GetNumber(offset) * clip.Length : 0;
    }

    private void Raise(Playing playing, AnimatorClip clip, float from, float to)
    {
        int run = playing.Runs;
        foreach (var key in clip.Events)
        {
            if (key.Time <= from || key.Time > to)
                continue;
            EventRaised?.Invoke(key.Name);
            NamedOperation.Call(Object, key.Name);
            if (playing.Runs != run || !IsAlive)
                return;
        }
    }

    /// <summary>Puts back what the clip had moved, so that the next one finds the object as it was built.</summary>
    private void Rest(AnimatorClip clip)
    {
        foreach (var track in clip.Tracks)
        {
            if (PartOf(track.Child) is not { Target.IsAlive: true } part)
                continue;
            if (track.Move != null)
                part.Target.Transform.LocalPosition = part.Position;
            if (track.Turn != null)
                part.Target.Transform.LocalAngle = part.Angle;
            if (track.Scale != null)
                part.Target.Transform.LocalScale = part.Scale;
            if (track.Color != null)
                part.SetColor(Color.White);
        }
    }

    private void Show(AnimatorClip clip, float time)
    {
        foreach (var track in clip.Tracks)
        {
            if (PartOf(track.Child) is not { Target.IsAlive: true } part)
                continue;
            var transform = part.Target.Transform;
            if (track.Move?.At(time) is { } move)
                transform.LocalPosition = part.Position + new Vector3(move.X, move.Y, 0);
            if (track.Turn?.At(time) is { } turn)
                transform.LocalAngle = part.Angle + turn.X;
            if (track.Scale?.At(time) is { } scale)
                transform.LocalScale = part.Scale * new Vector3(scale.X, scale.Y, 1);
            if (track.Color?.At(time) is { } color)
                part.SetColor(Color.FromVector(color));
            if (track.Shown?.At(time) is { } shown)
                part.Target.ActiveSelf = shown.X > 0;
        }
    }

    private Part? PartOf(string child)
    {
        foreach (var known in m_parts)
        {
            if (known.Child == child)
                return known.Target.IsAlive ? known : null;
        }

        var target = child.Length == 0 ? Object : Object.Find(child);
        if (target == null)
            return null;
        var rest = target.Transform;
        var part = new Part(child, target, rest.LocalPosition, rest.LocalAngle, rest.LocalScale);
        m_parts.Add(part);
        return part;
    }

    private sealed record Part(string Child, SceneObject Target, Vector3 Position, float Angle, Vector3 Scale)
    {
        /// <summary>A picture takes the colour; a group of pictures only its opacity.</summary>
        public void SetColor(Color color)
        {
            if (Target.Get<Drawable>() is { } look)
                look.Color = color;
            if (Target.Get<OpacityGroup>() is { } group)
                group.Opacity = color.A;
        }
    }

    private sealed class Playing
    {
        public int State;
        public float Time;
        public int Runs;
        public bool HasBegun;
        public bool HasMoved;
    }
}
