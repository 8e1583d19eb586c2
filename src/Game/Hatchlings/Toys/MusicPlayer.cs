using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A tap starts its tune, and whoever hears it dances.</summary>
public sealed class MusicPlayer : Component
{
    private const string Tune = "toy_music";
    private const float Seconds = 7.7f;
    private const float BeatsPerSecond = 2.08f;
    private const float Swing = 0.05f;

    private readonly List<Picture> m_notes = [];
    private Transform m_horn = null!;
    private float m_left;

    public bool IsPlaying => m_left > 0;

    internal static void Build(SceneObject made, RoomToy toy)
    {
        var horn = made.AddPart("Horn", toy.Art("music"));
        made.AddBody(new Vector3(0, 0.6f, 0), new Vector3(1.5f, 1.2f, 0.8f));
        made.Get<Decoration>()!.m_canPlayMusic = true;
        var player = made.Add(new MusicPlayer { m_horn = horn.Transform });
        var handler = made.Add<GameEventHandler>();
        handler.m_runOnGameEvent = new() { m_expectedType = GameEventTypes.DecoClicked, m_checkTarget = true, m_expectedTarget = made };
        handler.m_runCode = new() { isEnabled = true, codeToRun = player.Play };
        for (int i = 0; i < 3; i++)
            player.m_notes.Add(made.AddPart("Note", $"toys/note_{i % 2 + 1}"));
    }

    /// <summary>Again while it plays, it begins anew.</summary>
    public void Play()
    {
        AudioWrapper.Instance.StopEvent(Tune, Object);
        AudioWrapper.Instance.PostEvent(Tune, Object);
        m_left = Seconds;
    }

    protected override void OnFirstRun() => Show(0);

    protected override void Tick()
    {
        if (m_left <= 0)
            return;
        m_left = Math.Max(0, m_left - World.Time.Delta);
        Show(Seconds - m_left);
    }

    protected override void OnDisabled()
    {
        m_left = 0;
        if (!Object.IsRemoving)
            Show(0);
    }

    /// <summary>The horn swells with the beat and lets go of notes, which rise and fade.</summary>
    private void Show(float time)
    {
        float swell = IsPlaying ? MathF.Abs(MathF.Sin(time * BeatsPerSecond * MathF.PI)) * Swing : 0;
        m_horn.LocalScale = new Vector3(1 - swell / 2, 1 + swell, 1);
        for (int i = 0; i < m_notes.Count; i++)
        {
            float part = (time * BeatsPerSecond / 4 + i / (float)m_notes.Count) % 1;
            m_notes[i].Opacity = IsPlaying ? MathF.Sin(part * MathF.PI) : 0;
            m_notes[i].Transform.LocalPosition = new Vector3(0.9f + 0.5f * part + 0.12f * MathF.Sin(part * 9 + i), 1.6f + 1.1f * part, -0.02f);
        }
    }
}
