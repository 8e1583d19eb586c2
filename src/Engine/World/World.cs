namespace Plumora.Engine;

/// <summary>
/// Everything that lives during a run hangs on one world, which belongs to the thread that steps it.
/// The program makes one; a test makes its own, hands it clocks and input, and steps it frame by frame.
/// </summary>
public sealed class World : IDisposable
{
    internal const float FixedStep = 0.02f;

    [ThreadStatic] private static World? s_current;
    private static int s_slotCount;

    private object?[] m_slots = new object?[64];
    private readonly Queue<Action> m_posted = new();
    private readonly Lock m_postedLock = new();
    private float m_fixedRest;

    public World(TimeProvider? timeProvider = null)
    {
        s_current = this;
        Time = new Clock(timeProvider ?? TimeProvider.System);
        Objects = new ObjectRegistry(this);
        Scenes = new SceneDirector(this);
        Routines = new RoutineRunner(this);
        Tweens = new TweenRunner(this);
        Screen = new GameScreen();
        Input = new InputState();
        Web = new WebDesk(this);
        Bodies = new BodySpace(this);
    }

    /// <summary>The world that the calling thread steps.</summary>
    public static World Current => s_current ?? throw new InvalidOperationException("This thread has no world.");

    public static World? CurrentOrNone => s_current;

    public Clock Time { get; }
    public SceneDirector Scenes { get; }
    public RoutineRunner Routines { get; }
    public TweenRunner Tweens { get; }
    public GameScreen Screen { get; }
    public InputState Input { get; }
    public WebDesk Web { get; }
    public BodySpace Bodies { get; }

    /// <summary>Replaceable, so that a test can bring its own content.</summary>
    public ContentFiles Content { get; set; } = ContentFiles.Default;

    /// <summary>Lasts only as long as this world until the program gives it a file.</summary>
    public DeviceSettings Settings { get; set; } = new();

    /// <summary>What is saved for players. Lasts only as long as this world until the program gives it a folder.</summary>
    public IDataFiles Data { get; set; } = new MemoryFiles();

    /// <summary>Files that nobody misses when they are gone at the next start.</summary>
    public IDataFiles Temporary { get; set; } = new MemoryFiles("/temporary");

    /// <summary>Sign-in tokens. They last only as long as this world until the program gives them a file.</summary>
    public TokenSafe Tokens { get; set; } = new();

    internal ObjectRegistry Objects { get; }

    /// <summary>Runs between the layout and the "end of frame" waits; the window draws here.</summary>
    public event Action? Drawing;

    /// <summary>Lays the interface out once all objects have moved for this frame.</summary>
    public event Action? LayingOut;

    /// <summary>Reads pointer and keys into the interface, before the frame's first runs and ticks.</summary>
    public event Action? ReadingInput;

    /// <summary>The game wants to end the program; its window listens.</summary>
    public event Action? EndRequested;

    /// <summary>What happens to a fault in a hook or callback: logged by default, and play goes on. A test may throw instead.</summary>
    public Action<string, Exception> OnFault { get; set; } =
        (where, fault) => Log.Error($"{where} :: {fault.GetType().Name}: {fault.Message}\n{fault.StackTrace}");

    /// <summary>The one T of this world, made on first use. Static registries live here, so that worlds don't share them.</summary>
    public T Slot<T>() where T : class, new()
    {
        int index = SlotIndex<T>.Value;
        if (index >= m_slots.Length)
            Array.Resize(ref m_slots, Math.Max(index + 1, m_slots.Length * 2));
        return (T)(m_slots[index] ??= new T());
    }

    /// <summary>Hands work to the frame loop from any thread; it runs first thing in the next frame.</summary>
    public void Post(Action work)
    {
        lock (m_postedLock)
            m_posted.Enqueue(work);
    }

    /// <summary>Plays one frame that took this many real seconds.</summary>
    public void Step(double realSeconds = 1.0 / 60)
    {
        s_current = this;
        Time.Advance(realSeconds);
        RunPosted();
        Web.Step();
        Scenes.FinishLoads();
        Input.BeginFrame();
        Raise(ReadingInput, nameof(ReadingInput));
        Objects.RunFirstRuns();
        m_fixedRest += Time.Delta;
        while (m_fixedRest >= FixedStep)
        {
            m_fixedRest -= FixedStep;
            Objects.FixedTick();
            Bodies.Step();
        }

        Bodies.Show(m_fixedRest / FixedStep);
        Objects.Tick();
        Routines.Step();
        Tweens.Step();
        Objects.RunFirstRuns();
        Objects.LateTick();
        Objects.RemoveMarked();
        Raise(LayingOut, nameof(LayingOut));
        Raise(Drawing, nameof(Drawing));
        Routines.EndFrame();
    }

    /// <summary>Steps until the test holds or the frames run out; answers whether it held.</summary>
    public bool StepUntil(Func<bool> test, int frames = 600)
    {
        for (int i = 0; i < frames; i++)
        {
            if (test())
                return true;
            Step();
        }

        return test();
    }

    public void StepSeconds(double seconds)
    {
        int frames = (int)Math.Ceiling(seconds * 60 - 1e-6);
        for (int i = 0; i < frames; i++)
            Step();
    }

    /// <summary>
    /// Builds for this world beside the calling thread. Until that has ended the world belongs to the other thread, and this one leaves it alone.
    /// What listens to its thread, like a board, can't be built so.
    /// </summary>
    public Task BuildApart(Action build) => Task.Factory.StartNew(() =>
    {
        s_current = this;
        try
        {
            build();
        }
        finally
        {
            s_current = null;
        }
    }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    public void Pause(bool paused) => Objects.TellPause(paused);

    public void Focus(bool focused) => Objects.TellFocus(focused);

    public void RequestEnd() => EndRequested?.Invoke();

    public void Quit() => Objects.TellQuit();

    public void Dispose()
    {
        s_current = this;
        Scenes.RemoveAll();
        Web.AbandonAll();
        Bodies.Dispose();
        foreach (object? slot in m_slots)
            (slot as IDisposable)?.Dispose();
        s_current = null;
    }

    internal void Guard(string where, Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault)
        {
            OnFault(where, fault);
        }
    }

    /// <summary>The same for a hook of a component, without a closure: a cascade ends components by the dozen.</summary>
    internal void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception fault)
        {
            OnFault(component.GetType().Name, fault);
        }
    }

    private void Raise(Action? handlers, string where)
    {
        if (handlers != null)
            Guard(where, handlers);
    }

    private void RunPosted()
    {
        while (true)
        {
            Action? work;
            lock (m_postedLock)
            {
                if (!m_posted.TryDequeue(out work))
                    return;
            }

            Guard("World.Post", work);
        }
    }

    private static class SlotIndex<T>
    {
        public static readonly int Value = Interlocked.Increment(ref s_slotCount) - 1;
    }
}
