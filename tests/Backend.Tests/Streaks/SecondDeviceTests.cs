using Lumet;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.LiveEvents;

namespace Plumora.Backend.Streaks;

/// <summary>Somebody wins levels in a row, and then signs in on a device that knows nothing of it.</summary>
public sealed class SecondDeviceTests : IDisposable
{
    private const int Wins = 4;

    private readonly SetClock m_clock = new() { Now = new DateTime(2026, 12, 21, 8, 0, 1, DateTimeKind.Utc) };
    private readonly GameServer m_server;

    public SecondDeviceTests() => m_server = ServerStage.Start(new ServerSettings
    {
        Clock = m_clock,
        Calendar = new EventCalendar
        {
            firstMonday = new DateOnly(2026, 12, 21),
            windows = [.. Array.ConvertAll(["SuperStreak", "Dive", "GlintGenerator"], static name => new EventCalendar.Window { @event = name, until = 7 })],
        },
    });

    public void Dispose() => ServerStage.Stop(m_server);

    [Fact]
    public void The_wins_in_a_row_come_along()
    {
        SignedIn account;
        using (var first = new GameStage())
        {
            first.Clock.Now = m_clock.Now;
            first.StartAt(m_server);
            account = first.SignIn(m_server);
            first.Progress.SetLastLevelIndex(60);
            first.ExchangeAll();
            Assert.Equal((0, 1), Streaks());
            for (int i = 0; i < Wins; i++)
            {
                GameManager.Instance!.SetStreakForLevel(debug: false);
                GameManager.Instance.HandleLevelCompleted(0, 0, 0, 0, 0, skipPlayerStatusUpdate: true);
            }

            first.ExchangeAll();
            Assert.Equal((Wins, GlintGeneratorLogic.MaxStreak), Streaks());
        }

        using var second = new GameStage();
        second.Clock.Now = m_clock.Now;
        second.StartAt(m_server);
        second.SignIn(m_server, account);
        second.ExchangeAll();
        second.ExchangeAll();
        Assert.Equal((Wins, GlintGeneratorLogic.MaxStreak), Streaks());
    }

    private static (int Super, int Machine) Streaks() =>
        MiniEventManager.Instance is { SuperStreakLogic: { } super, GlintGeneratorLogic: { } machine } ? (super.CurrentStreak, machine.CurrentStreak) : default;
}
