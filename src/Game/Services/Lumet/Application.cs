using Plumora.Engine;

namespace Lumet;

/// <summary>The pump that all callbacks of the services come from: never inside the call that started them, and in order.</summary>
public static class Application
{
    private static Queue Current => World.Current.Slot<Queue>();

    /// <summary>Whether the requests of the services are logged, by name only: what they carry are secrets.</summary>
    internal static bool IsLoggingRequests => Current.IsLoggingRequests;

    internal static double Now => World.Current.Time.RealTimeExact;

    public static void Initialize(string publisherName, string productName)
    {
        ArgumentException.ThrowIfNullOrEmpty(publisherName);
        ArgumentException.ThrowIfNullOrEmpty(productName);
        Log.Info($"Lumet :: started for {publisherName}.{productName}");
    }

    public static void Update() => Current.Run(Now);

    /// <summary>Whatever is told is kept at once, so nothing has to be put away.</summary>
    public static void Suspend()
    {
    }

    /// <summary>Nothing rests while the game is paused, so nothing has to be woken.</summary>
    public static void Activate()
    {
    }

    public static void Destroy()
    {
    }

    public static void EnableInternalLogger(bool logRequests) => Current.IsLoggingRequests = logRequests;

    /// <summary>Runs the callback in a later update, after those that are due before it.</summary>
    public static void Post(Action callback, double seconds = 0) => Current.Add(callback, Now + seconds);

    /// <summary>Takes an answer over from another thread.</summary>
    internal static Action<Action> Handover()
    {
        var queue = Current;
        return queue.AddFromOutside;
    }

    private sealed class Queue
    {
        private readonly PriorityQueue<Action, (double Time, long Order)> m_waiting = new();
        private readonly List<Action> m_due = [];
        private readonly Queue<Action> m_outside = new();
        private readonly Lock m_outsideLock = new();
        private long m_order;

        public bool IsLoggingRequests { get; set; }

        public void Add(Action callback, double time) => m_waiting.Enqueue(callback, (time, m_order++));

        public void AddFromOutside(Action callback)
        {
            lock (m_outsideLock)
                m_outside.Enqueue(callback);
        }

        public void Run(double now)
        {
            lock (m_outsideLock)
            {
                while (m_outside.TryDequeue(out var arrived))
                    Add(arrived, now);
            }

            // What a callback starts is answered in a later update.
            m_due.Clear();
            while (m_waiting.TryPeek(out _, out var due) && due.Time <= now)
                m_due.Add(m_waiting.Dequeue());
            foreach (var callback in m_due)
            {
                try
                {
                    callback();
                }
                catch (Exception fault)
                {
                    Log.Error($"Exception: {fault}");
                }
            }
        }
    }
}
