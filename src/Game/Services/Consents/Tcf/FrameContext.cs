using global::Lumet;

namespace Zendra.Lumet.TcfConsent.Internal;

/// <summary>Lets asynchronous work go on in the game's own frames: one step of it a frame, between the answers of the services.</summary>
public sealed class FrameContext : SynchronizationContext
{
    private readonly Action<Action> m_handOver = Application.Handover();

    public override void Post(SendOrPostCallback callback, object? state) => m_handOver(() => Within(() => callback(state)));

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Begins the work at once; whatever it waits for, it returns to this context.</summary>
    public T Within<T>(Func<T> work)
    {
        var before = Current;
        SetSynchronizationContext(this);
        try
        {
            return work();
        }
        finally
        {
            SetSynchronizationContext(before);
        }
    }

    public void Within(Action work) => Within(() =>
    {
        work();
        return true;
    });
}
