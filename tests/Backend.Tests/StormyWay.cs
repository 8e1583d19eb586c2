using Plumora.Engine;

namespace Plumora.Backend;

/// <summary>A way to the server on which requests and answers get lost, come twice, late, or both.</summary>
internal sealed class StormyWay(int seed) : IWebTransport
{
    private readonly HttpTransport m_way = new();
    private readonly Random m_chance = new(seed);
    private readonly List<Task> m_strays = [];
    private readonly Lock m_lock = new();

    public bool IsCalm { get; set; }

    public async Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned)
    {
        if (IsCalm)
            return await m_way.Send(request, abandoned);
        int luck = Next(100);
        if (luck < 15)
            throw new HttpRequestException("The request was lost");
        if (luck < 30)
            Stray(request);
        if (luck is >= 30 and < 45)
            await Task.Delay(Next(30), CancellationToken.None);
        var answer = m_way.Send(request, CancellationToken.None);
        if (luck is >= 45 and < 60)
            answer = await Task.WhenAny(answer, m_way.Send(request, CancellationToken.None));
        if (luck is >= 60 and < 75)
            await Task.Delay(Next(30), CancellationToken.None);
        var arrived = await answer;
        return luck < 85 ? arrived : throw new HttpRequestException("The answer was lost");
    }

    /// <summary>Nothing is on its way any more.</summary>
    public void Settle()
    {
        IsCalm = true;
        Task[] strays;
        lock (m_lock)
            strays = [.. m_strays];
        Task.WaitAll(strays);
    }

    /// <summary>The same request once more, long after everybody has forgotten it.</summary>
    private void Stray(WebRequest request)
    {
        var stray = Task.Run(async () =>
        {
            await Task.Delay(Next(200));
            try
            {
                await m_way.Send(request, CancellationToken.None);
            }
            catch (HttpRequestException)
            {
                // The server was down just then.
            }
        });
        lock (m_lock)
            m_strays.Add(stray);
    }

    private int Next(int bound)
    {
        lock (m_lock)
            return m_chance.Next(bound);
    }
}
