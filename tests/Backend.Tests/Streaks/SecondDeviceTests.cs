using Lumet;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Backend.Streaks;

/// <summary>Somebody plays at home, and looks in on their island from another computer.</summary>
public sealed class SecondDeviceTests : IDisposable
{
    private readonly SetClock m_clock = new() { Now = new DateTime(2026, 12, 22, 9, 0, 0, DateTimeKind.Utc) };
    private readonly GameServer m_server;

    public SecondDeviceTests() => m_server = ServerStage.Start(new ServerSettings
    {
        Clock = m_clock,
        Calendar = new EventCalendar { windows = [.. ((string[])["SuperStreak", "GlintGenerator"]).Select(static name => new EventCalendar.Window { @event = name, until = 28 })] },
    });

    public void Dispose() => ServerStage.Stop(m_server);

    [Fact]
    public void A_row_of_wins_goes_on_there()
    {
        SignedIn player;
        using (var home = new GameStage { Clock = { Now = m_clock.Now } }.StartAt(m_server))
        {
            player = home.SignIn(m_server);
            home.Progress.SetLastLevelIndex(60);
            home.Sync();
            for (int level = 0; level < 4; level++)
            {
                GameManager.Instance!.SetStreakForLevel(false);
                GameManager.Instance.HandleLevelCompleted(0, 0, 0, 0, 0, skipPlayerStatusUpdate: true);
            }

            home.Sync();
            Assert.Equal((4, 3), Streaks());
        }

        using var other = new GameStage { Clock = { Now = m_clock.Now } }.StartAt(m_server);
        other.SignIn(m_server, player);
        for (int visit = 0; visit < 2; visit++)
        {
            other.Sync();
            Assert.Equal((4, 3), Streaks());
        }
    }

    private static (int Super, int OfMachine) Streaks() =>
        (PlayerState.Current.Events.Find(QuestConfig.MiniEventType.SuperStreak)!.currentProgress, PlayerState.Current.Events.Find(QuestConfig.MiniEventType.GlintGenerator)!.streakProgress);
}
