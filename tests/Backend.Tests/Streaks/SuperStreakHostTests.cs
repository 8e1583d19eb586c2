using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Streaks;

public sealed class SuperStreakHostTests : OwnServer
{
    public SuperStreakHostTests() : base(static clock => new ServerSettings
    {
        Clock = clock, Calendar = new EventCalendar { roundDays = 7, windows = [new EventCalendar.Window { @event = "SuperStreak", until = 2 }, new EventCalendar.Window { @event = "Streak", until = 2 }] },
    })
    {
        m_game.Tell();
    }

    [Fact]
    public void A_milestone_is_paid_once_and_only_for_levels_that_were_won()
    {
        var hammer = Row(5).oneTimeRewards.Single(static reward => reward.type == ItemTypes.BoosterHammer);
        int hammers = Hammers();
        m_game.Tell(Progress(4), Add(hammer.type));
        Assert.Equal((0, hammers), (Event("SuperStreak").currentProgress, Hammers()));

        for (int streak = 1; streak < 5; streak++)
            m_game.Tell(Progress(0), Won(), Add(hammer.type), Progress(streak));
        Assert.Equal((4, hammers), (Event("SuperStreak").currentProgress, Hammers()));
        m_game.Tell(Progress(0), Won(), Add(hammer.type), Add(hammer.type), Progress(5));
        Assert.Equal((5, hammers + 1), (Event("SuperStreak").currentProgress, Hammers()));
        m_game.Tell(Progress(0), Won(), Add(hammer.type), Progress(99));
        Assert.Equal((6, 6, 6, hammers + 1), (Event("SuperStreak").currentProgress, Event("SuperStreak").maxProgress, Event("SuperStreak").lifetimeMaxProgress, Hammers()));
    }

    [Fact]
    public void A_device_that_has_not_heard_of_the_latest_wins_breaks_no_streak()
    {
        for (int streak = 1; streak <= 4; streak++)
            m_game.Tell(Progress(0), Won(), Progress(streak));
        m_game.Tell(Progress(0), Won(), Progress(2));
        Assert.Equal(4, Event("SuperStreak").currentProgress);
        m_game.Tell(Progress(0), Progress(1));
        Assert.Equal(4, Event("SuperStreak").currentProgress);

        // A level that was never finished is lost as soon as the next one begins.
        m_game.Tell(Progress(0), Progress(0), Won(), Progress(1));
        Assert.Equal(1, Event("SuperStreak").currentProgress);
    }

    [Fact]
    public void The_longest_streak_of_a_life_outlasts_the_event()
    {
        m_game.Tell(Won(), Progress(1), Progress(0), Won(), Progress(2), Progress(0));
        m_clock.Now = m_clock.Now.AddDays(7);
        m_game.SignInAgain();
        var next = Event("SuperStreak");
        Assert.Equal((0, 0, 2), (next.currentProgress, next.maxProgress, next.lifetimeMaxProgress));
        Assert.Equal((6, true), (Event("Streak").streakBenefits.Length, Event("Streak").isGenerousStreak));
    }

    private static Inventory.OperationBase Progress(int streak) => new Inventory.OperationUpdateSuperStreakProgress(streak);

    private static Inventory.OperationBase Add(ItemTypes type) => new Inventory.OperationAddItem(type, "", 1);

    private static Inventory.OperationBase Won() => new Inventory.OperationLevel { action = "level", isComplete = true };

    private SuperStreakBenefitInfo Row(int milestone) => Array.Find(Event("SuperStreak").streakRewards, row => row.streakMilestone == milestone)!;

    private MiniEventInfo Event(string type) => m_game.Tell().events.Find(info => info.type.ToString() == type)!;

    private int Hammers() => m_game.Tell().Inventory.First(static item => item.itemType == ItemTypes.BoosterHammer).count;
}
