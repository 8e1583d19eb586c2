using Plumora.Backend.Web;
using Plumora.Game;

namespace Plumora.Backend;

/// <summary>Base of the tests in which one player asks a server of their own. A round of events has just begun.</summary>
public abstract class OwnServer : IDisposable
{
    private protected readonly SetClock m_clock = new() { Now = new DateTime(2026, 12, 21, 9, 0, 0, DateTimeKind.Utc) };
    private protected readonly GameServer m_server;
    private protected readonly Caller m_game;

    protected OwnServer(Func<TimeProvider, ServerSettings> prepare)
    {
        m_server = ServerStage.Start(prepare(m_clock));
        m_game = new Caller(m_server);
    }

    public void Dispose()
    {
        m_game.Dispose();
        ServerStage.Stop(m_server);
    }
}
