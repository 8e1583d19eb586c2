namespace Plumora.Engine;

/// <summary>One started animation on a track of a figure.</summary>
public sealed class TrackEntry
{
    internal TrackEntry(Figure figure, FigureAnimation animation, int track, bool loop)
    {
        Figure = figure;
        Animation = animation;
        Track = track;
        Loop = loop;
    }

    public Figure Figure { get; }
    public FigureAnimation Animation { get; }
    public string Name => Animation.Name;
    public int Track { get; }

    /// <summary>Switched off in a later pass, it still plays that one to its end.</summary>
    public bool Loop
    {
        get;
        set
        {
            if (field && !value && Length > 0)
                Time %= Length;
            field = value;
        }
    }

    /// <summary>Seconds played since the start, over all passes.</summary>
    public float Time { get; set; }

    /// <summary>Speed of this animation alone.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Seconds of one pass at normal speed.</summary>
    public float Length => Animation.Length;

    /// <summary>At least one whole pass has been played.</summary>
    public bool IsComplete { get; internal set; }

    /// <summary>Played out or replaced.</summary>
    public bool IsEnded { get; private set; }

    /// <summary>At the end of each pass. Being replaced never counts.</summary>
    public event Action<TrackEntry>? Completed;

    /// <summary>Once: when it has played out or is replaced.</summary>
    public event Action<TrackEntry>? Ended;

    public event Action<TrackEntry, FigureEvent>? EventRaised;

    public void ClearHandlers()
    {
        Completed = null;
        Ended = null;
        EventRaised = null;
    }

    /// <summary>Seconds into the present pass.</summary>
    internal float PassTime
    {
        get
        {
            if (Length <= 0)
                return 0;
            return Loop ? Time % Length : Math.Min(Time, Length);
        }
    }

    internal void TellCompleted()
    {
        IsComplete = true;
        Completed?.Invoke(this);
        Figure.TellCompleted(this);
    }

    internal void TellEnded()
    {
        if (IsEnded)
            return;
        IsEnded = true;
        Ended?.Invoke(this);
        Figure.TellEnded(this);
    }

    internal void TellEvent(in FigureEvent raised)
    {
        EventRaised?.Invoke(this, raised);
        Figure.TellEvent(this, raised);
    }
}
