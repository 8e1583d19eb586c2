namespace Plumora.Engine;

/// <summary>
/// A jointed character: a rig dressed in a skin, moved by named animations. It stands on its object's place,
/// in the world as well as in the interface.
/// </summary>
public sealed partial class Figure : Drawable
{
    private readonly List<TrackEntry?> m_tracks = [];
    private readonly Queue<TrackEntry> m_queue = new();

    /// <summary>The rig; none draws nothing and plays animations of no length.</summary>
    public FigureData? Data { get; private set; }

    public FigureSkin? Skin { get; private set; }

    /// <summary>Speed of all animations.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Moves on while game time stands still or is sped up.</summary>
    public bool IsRealTime { get; set; }

    /// <summary>Hidden without stopping.</summary>
    public bool IsVisible { get; set; } = true;

    /// <summary>Looks the other way.</summary>
    public bool IsFlipped { get; set; }

    /// <summary>For every animation of this figure, until cleared.</summary>
    public event Action<TrackEntry>? Completed;

    public event Action<TrackEntry>? Ended;

    public event Action<TrackEntry, FigureEvent>? EventRaised;

    /// <summary>Takes a rig by name and the skins to wear, the later over the earlier.</summary>
    public Figure Load(string rig, params string[] skins)
    {
        Data = FigureLibrary.Get(rig);
        Skin = null;
        TrackEntry?[] before = [.. m_tracks];
        m_tracks.Clear();
        m_queue.Clear();
        m_blendLeft = 0;
        ResetBones();
        if (skins.Length > 0)
            SetSkin(skins);
        foreach (var entry in before)
            entry?.TellEnded();
        return this;
    }

    public void SetSkin(params string[] names)
    {
        var skins = new List<FigureSkin>(names.Length);
        foreach (string name in names)
        {
            if (Data?.FindSkin(name) is { } skin)
                skins.Add(skin);
            else
                Log.Warning($"Figure :: {Data?.Name} has no skin {name}");
        }

        SetSkin(skins.Count == 1 ? skins[0] : FigureSkin.Merge([.. skins]));
    }

    public void SetSkin(FigureSkin skin)
    {
        Skin = skin;
        ResetBones();
    }

    /// <summary>Starts an animation in place of what plays on the track. An unknown name plays nothing and completes at once.</summary>
    public TrackEntry SetAnimation(int track, string name, bool loop)
    {
        var entry = new TrackEntry(this, Find(name), track, loop);
        DropQueue(track);
        Replace(entry);
        return entry;
    }

    /// <summary>Starts when all before it on the track have played out; a loop gives way at the end of its pass.</summary>
    public TrackEntry AddAnimation(int track, string name, bool loop)
    {
        if (GetCurrent(track) is not { IsEnded: false })
            return SetAnimation(track, name, loop);
        var entry = new TrackEntry(this, Find(name), track, loop);
        m_queue.Enqueue(entry);
        return entry;
    }

    /// <summary>What plays on the track, or was played out last and still holds its pose.</summary>
    public TrackEntry? GetCurrent(int track) => track < m_tracks.Count ? m_tracks[track] : null;

    /// <summary>The name on track 0, or an empty text.</summary>
    public string CurrentName => GetCurrent(0)?.Name ?? "";

    /// <summary>Seconds of an animation; 0 for an unknown one.</summary>
    public float LengthOf(string name) => Data?.FindAnimation(name)?.Length ?? 0;

    public void ClearTrack(int track)
    {
        if (GetCurrent(track) is not { } entry)
            return;
        DropQueue(track);
        KeepPoseForBlend();
        m_tracks[track] = null;
        entry.TellEnded();
    }

    public void ClearCompletedHandlers() => Completed = null;

    public void ClearEndedHandlers() => Ended = null;

    public void ClearEventHandlers() => EventRaised = null;

    protected internal override void Tick()
    {
        float delta = (IsRealTime ? World.Time.RealDelta : World.Time.Delta) * TimeScale;
        for (int track = 0; track < m_tracks.Count; track++)
        {
            if (m_tracks[track] is { } entry)
                Advance(entry, delta * entry.TimeScale);
        }

        StepAlways(delta);
        StepBlend(delta);
    }

    internal void TellCompleted(TrackEntry entry) => Completed?.Invoke(entry);

    internal void TellEnded(TrackEntry entry) => Ended?.Invoke(entry);

    internal void TellEvent(TrackEntry entry, in FigureEvent raised) => EventRaised?.Invoke(entry, raised);

    private void Replace(TrackEntry entry)
    {
        KeepPoseForBlend();
        while (m_tracks.Count <= entry.Track)
            m_tracks.Add(null);
        var before = m_tracks[entry.Track];
        m_tracks[entry.Track] = entry;
        before?.TellEnded();
    }

    private FigureAnimation Find(string name)
    {
        if (Data?.FindAnimation(name) is { } animation)
            return animation;
        Log.Warning($"Figure :: {Data?.Name ?? Name} has no animation {name}");
        return new FigureAnimation(name, 0, [], [], []);
    }

    private void Advance(TrackEntry entry, float delta)
    {
        if (entry.IsEnded)
            return;
        float before = entry.Time;
        entry.Time += delta;
        m_poseValid = false;
        float length = entry.Length;
        int firstPass = length > 0 ? (int)(before / length) : 0;
        int lastPass = length > 0 ? (int)(entry.Time / length) : 1;
        if (!entry.Loop)
            lastPass = Math.Min(lastPass, 1);
        for (int pass = firstPass; pass <= lastPass; pass++)
        {
            // An event at the very start belongs to the first step.
            if (pass < 1 || entry.Loop)
                RaiseEvents(entry, before == 0 ? -1 : before - pass * length, entry.Time - pass * length);
            if (GetCurrent(entry.Track) != entry)
                return;
            if (pass == lastPass)
                return;
            entry.TellCompleted();
            if (GetCurrent(entry.Track) != entry)
                return;
            if (TakeNext(entry.Track) is { } next)
            {
                Replace(next);
                return;
            }

            if (!entry.Loop)
            {
                entry.TellEnded();
                return;
            }
        }
    }

    private void RaiseEvents(TrackEntry entry, float from, float to)
    {
        foreach (ref readonly var key in entry.Animation.EventKeys.AsSpan())
        {
            if (key.Time > from && key.Time <= to)
                entry.TellEvent(key);
            if (GetCurrent(entry.Track) != entry)
                return;
        }
    }

    private TrackEntry? TakeNext(int track)
    {
        TrackEntry? next = null;
        for (int i = m_queue.Count; i > 0; i--)
        {
            var entry = m_queue.Dequeue();
            if (next == null && entry.Track == track)
                next = entry;
            else
                m_queue.Enqueue(entry);
        }

        return next;
    }

    private void DropQueue(int track)
    {
        while (m_queue.Count > 0 && TakeNext(track) != null)
        {
        }
    }
}
