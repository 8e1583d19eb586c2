using Plumora.Engine;

namespace Plumora.Backend;

/// <summary>A way to the server on which requests and answers get lost, come twice, late, or both.</summary>
internal sealed class StormyWay(int seed) : IWebTransport
{
    private readonly HttpTransport m_way = new();
    private readonly Random m_chance = new(seed);
    private readonly List<Task> m_sent = [];
    private readonly Lock m_lock = new();

    public bool IsCalm { get; set; }

    /// <summary>Whatever is sent from now on is lost. What was sent before still arrives.</summary>
    public bool IsCut { get; set; }

    public Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned) => Note(Carry(request, abandoned));

    /// <summary>Nothing is on its way any more, and nothing will be lost.</summary>
    public void Settle()
    {
        IsCalm = true;
        WaitForAll();
    }

    /// <summary>Nothing is on its way any more.</summary>
    public void WaitForAll()
    {
        // What is on its way may send more.
        while (FindOpen() is { Length: > 0 } open)
            Task.WaitAny(Task.WhenAll(open));
    }

    private async Task<WebAnswer> Carry(WebRequest request, CancellationToken abandoned)
    {
        if (IsCut)
            throw new HttpRequestException("The line is cut");
        if (IsCalm)
            return await m_way.Send(request, abandoned);
        int luck = Next(100);
        if (luck < 15)
            throw new HttpRequestException("The request was lost");
        if (luck < 30)
            Stray(request);
        if (luck is >= 30 and < 45)
            await Task.Delay(Next(30), CancellationToken.None);
        var answer = Note(m_way.Send(request, CancellationToken.None));
        if (luck is >= 45 and < 60)
            answer = await Task.WhenAny(answer, Note(m_way.Send(request, CancellationToken.None)));
        if (luck is >= 60 and < 75)
            await Task.Delay(Next(30), CancellationToken.None);
        var arrived = await answer;
        return luck < 85 ? arrived : throw new HttpRequestException("The answer was lost");
    }

    /// <summary>The same request once more, long after everybody has forgotten it.</summary>
    private void Stray(WebRequest request) => Note(Task.Run(async () =>
    {
        await Task.Delay(Next(200));
        return await m_way.Send(request, CancellationToken.None);
    }));

    private Task<WebAnswer> Note(Task<WebAnswer> sent)
    {
        lock (m_lock)
            m_sent.Add(sent);
        return sent;
    }

    private Task[] FindOpen()
    {
        lock (m_lock)
        {
            m_sent.RemoveAll(static sent => sent.IsCompleted);
            return [.. m_sent];
        }
    }

    private int Next(int bound)
    {
        lock (m_lock)
            return m_chance.Next(bound);
    }
}
