using System.Diagnostics;

namespace Plumora.Backend.Storage;

/// <summary>What somebody wants to change, and waits for.</summary>
/// <param name="Make">Called again when it was undone because of others.</param>
/// <param name="Tell">Once it is written.</param>
internal sealed record Change(Action<Transaction> Make, Action Tell, Action<Exception> Refuse)
{
    private readonly long m_asked = Stopwatch.GetTimestamp();

    public TimeSpan Waiting => Stopwatch.GetElapsedTime(m_asked);
}
