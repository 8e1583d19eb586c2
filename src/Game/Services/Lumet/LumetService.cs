namespace Lumet;

/// <summary>
/// A service of one session. Its requests run one after another, so their answers come in order; exactly one each, also when the
/// service or its session ends before the server has answered.
/// </summary>
public abstract class LumetService : IDisposable
{
    internal const string SessionWasDisposed = "Session was disposed";

    private readonly Queue<Request> m_requests = new();
    private readonly Session? m_session;

    protected LumetService(Session? session)
    {
        ArgumentNullException.ThrowIfNull(session);
        m_session = session;
        session.Ended += AbandonRequests;
    }

    /// <summary>For the session itself.</summary>
    private protected LumetService()
    {
    }

    public bool IsDisposed { get; private set; }

    public Session Session => m_session ?? (Session)this;

    public virtual void Dispose()
    {
        if (IsDisposed)
            return;
        IsDisposed = true;
        if (m_session != null)
            m_session.Ended -= AbandonRequests;
        AbandonRequests();
        GC.SuppressFinalize(this);
    }

    protected void ThrowIfDisposed() => ObjectDisposedException.ThrowIf(IsDisposed, this);

    /// <summary>Sends a request once those before it are answered. One of the two callbacks comes, in a later update.</summary>
    private protected void Start<T>(Func<Task<Reply<T>>> send, Action<T> answered, Action<Refusal, string> refused)
    {
        if (IsDisposed || Session.IsDisposed)
        {
            Log.Warning("Can't perform request - session was disposed!");
            Application.Post(() => refused(Refusal.Disposed, SessionWasDisposed));
            return;
        }

        var request = new Request(refused);
        request.Begin = () => _ = Carry(request, send, answered, Application.Handover());
        m_requests.Enqueue(request);
        if (m_requests.Count == 1)
            request.Begin();
    }

    private async Task Carry<T>(Request request, Func<Task<Reply<T>>> send, Action<T> answered, Action<Action> handOver)
    {
        Reply<T> reply;
        try
        {
            reply = await send().ConfigureAwait(false);
        }
        catch (Exception fault)
        {
            reply = new Reply<T>(Refusal.Other, fault.Message);
        }

        handOver(() => Finish(request, reply, answered));
    }

    private void Finish<T>(Request request, Reply<T> reply, Action<T> answered)
    {
        if (request.IsOver)
            return;
        m_requests.Dequeue();
        if (m_requests.TryPeek(out var next))
            next.Begin();
        if (reply.Refusal == Refusal.None)
            answered(reply.Value!);
        else
            request.Refused(reply.Refusal, reply.Message);
    }

    private void AbandonRequests()
    {
        while (m_requests.TryDequeue(out var request))
        {
            request.IsOver = true;
            Application.Post(() => request.Refused(Refusal.Disposed, SessionWasDisposed));
        }
    }

    private sealed class Request(Action<Refusal, string> refused)
    {
        public Action Begin = null!;
        public bool IsOver;

        public Action<Refusal, string> Refused { get; } = refused;
    }
}
