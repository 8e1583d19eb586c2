using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Plays the clips of the animator beside it by their names, one after the other.</summary>
public sealed class ClipPlayer : Component
{
    private readonly Queue<string> m_queue = [];
    private float m_secondsLeft;

    /// <summary>When none is named, the first.</summary>
    public string? DefaultClip
    {
        get => field ?? (Clips.Count > 0 ? Clips[0].Name : null);
        set;
    }

    public IReadOnlyList<AnimatorClip> Clips => Get<Animator>()?.Clips ?? [];

    public bool IsPlaying => m_secondsLeft > 0 || m_queue.Count > 0;

    public void Play(string clip)
    {
        m_queue.Clear();
        m_secondsLeft = 0;
        Begin(clip);
    }

    /// <summary>Once those before have ended.</summary>
    public void PlayQueued(string clip) => m_queue.Enqueue(clip);

    protected override void Tick()
    {
        if (m_secondsLeft > 0)
            m_secondsLeft -= World.Time.Delta;
        if (m_secondsLeft <= 0 && m_queue.TryDequeue(out string? next))
            Begin(next);
    }

    private void Begin(string name)
    {
        if (Get<Animator>() is not { Data: { } data } animator
            || data.Layers.SelectMany(layer => layer.States).FirstOrDefault(state => state.Clip?.Name == name) is not { Clip: { } clip } state)
        {
            return;
        }

        animator.Play(state.Name);
        m_secondsLeft += clip.Length;
    }
}
