namespace Plumora.Game.Island;

/// <summary>Keeps the status bar's numbers still until it is disposed, for rewards that are still on their way.</summary>
public sealed class CounterHold(IslandStatusBar bar) : IDisposable
{
    public void Dispose() => bar.LetGo(this);
}
