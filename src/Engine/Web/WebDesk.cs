using System.Security.Authentication;

namespace Plumora.Engine;

/// <summary>
/// Sends web requests, each of which gets exactly one answer, first thing in a later frame. A world reaches no network until
/// the program gives it one.
/// </summary>
public sealed class WebDesk(World world)
{
    private readonly List<WebExchange> m_open = [];

    public IWebTransport Transport { get; set; } = new NoNetwork();

    public WebExchange Send(WebRequest request, Action<WebAnswer>? answered = null)
    {
        var exchange = new WebExchange(request, world.Time.RealTimeExact + request.TimeLimit, answered);
        m_open.Add(exchange);
        _ = Carry(exchange);
        return exchange;
    }

    internal void Step()
    {
        int count = m_open.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_open[i].KeepWaiting && world.Time.RealTimeExact >= m_open[i].Deadline)
                Finish(m_open[i], WebAnswer.Failed("No answer in time"));
        }

        m_open.RemoveAll(static exchange => !exchange.KeepWaiting);
    }

    internal void AbandonAll()
    {
        foreach (var exchange in m_open)
            exchange.Dispose();
        m_open.Clear();
    }

    private async Task Carry(WebExchange exchange)
    {
        WebAnswer answer;
        try
        {
            answer = await Transport.Send(exchange.Request, exchange.Abandoned).ConfigureAwait(false);
        }
        catch (Exception fault)
        {
            // What is wrong with a certificate stands inside only.
            answer = WebAnswer.Failed((fault.InnerException as AuthenticationException ?? fault).Message);
        }

        world.Post(() => Finish(exchange, answer));
    }

    private void Finish(WebExchange exchange, WebAnswer answer) => world.Guard(nameof(WebDesk), () => exchange.Finish(answer));

    private sealed class NoNetwork : IWebTransport
    {
        public Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned) =>
            Task.FromResult(WebAnswer.Failed("No network"));
    }
}
