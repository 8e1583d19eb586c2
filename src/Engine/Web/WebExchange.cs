namespace Plumora.Engine;

/// <summary>A request on its way. A routine can wait for it; disposed of, it is abandoned and its answer never comes.</summary>
public sealed class WebExchange : IWait, IDisposable
{
    private readonly CancellationTokenSource m_end = new();
    private readonly Action<WebAnswer>? m_answered;
    private bool m_isOver;

    internal WebExchange(WebRequest request, double deadline, Action<WebAnswer>? answered)
    {
        Request = request;
        Deadline = deadline;
        Abandoned = m_end.Token;
        m_answered = answered;
    }

    public WebRequest Request { get; }

    /// <summary>None while it is on its way, and after it was abandoned.</summary>
    public WebAnswer? Answer { get; private set; }

    public bool KeepWaiting => !m_isOver;

    internal double Deadline { get; }

    internal CancellationToken Abandoned { get; }

    public void Dispose()
    {
        if (m_isOver)
            return;
        m_isOver = true;
        m_end.Cancel();
    }

    /// <summary>Only the first end counts: an answer that comes after the time limit is nobody's.</summary>
    internal void Finish(WebAnswer answer)
    {
        if (m_isOver)
            return;
        Answer = answer;
        Dispose();
        m_answered?.Invoke(answer);
    }
}
