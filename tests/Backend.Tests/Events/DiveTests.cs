using System.Net;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Events;

/// <summary>The way down, and each chest once.</summary>
public sealed class DiveTests() : OwnServer(static clock => new ServerSettings { Clock = clock, HasCheats = true })
{
    [Fact]
    public void Each_of_its_own_levels_is_followed_by_two_boards_that_the_game_has()
    {
        Assert.Null(m_game.Tell().hatchlingDive);
        var dive = Begin();
        Assert.Equal((18, 18, 0, false), (dive.levelNames.Length, dive.levelNames.Distinct().Count(), dive.progress, dive.grandChestClaimed));
        Assert.Equal(m_server.Settings.Levels.Pool("dive"), dive.levelNames.Where(static (_, i) => i % 3 == 0));
        Assert.Equal((4, 4), (dive.smallChestLevelIndexes.Length, dive.smallChestClaimed.Length));
        using var stage = new GameStage().Start();
        Assert.All(dive.levelNames, name => Assert.NotNull(GameManager.Instance!.Levels.GetLevelByName(name, null, false)));
        Assert.All(dive.levelNames.Where(static (_, i) => i % 3 != 0), name => Assert.True(GameManager.Instance!.Levels.GetLevelByName(name, null, false)!.levelParams.initialSeed >= 0));
    }

    [Fact]
    public void A_chest_that_a_newer_version_has_moved_still_holds_something()
    {
        long start = Begin().startTime;
        m_game.TellOfWins(new Inventory.OperationUpdateDiveProgress(1, start), new Inventory.OperationUpdateDiveProgress(2, start));
        m_server.Settings.Events.eventConfig!.diveConfigs![0].smallChests![0].level = 3;
        Assert.NotEmpty(Claim("smallchest", 2));
    }

    [Fact]
    public void A_dive_that_a_tester_has_begun_outlasts_the_servers_records()
    {
        long start = Begin().startTime;
        var known = m_game.TellOfWins(new Inventory.OperationUpdateDiveProgress(1, start), new Inventory.OperationUpdateDiveProgress(2, start));
        m_server.Database.Change(static transaction => transaction.Run("DELETE FROM players") + transaction.Run("DELETE FROM records WHERE key <> ''"));
        m_game.Merge(m_game.Ask<PlayerStatusResponse>(
            RequestBringBack.Path, new RequestBringBack.RequestData { userId = m_game.Id, statusNumber = m_game.StatusNumber, known = known }));
        Assert.Equal((start, 2), (m_game.Tell().hatchlingDive!.startTime, m_game.Tell().hatchlingDive!.progress));
    }

    /// <summary>On its first day it is too early or too late for a moment.</summary>
    [Theory, InlineData(-3), InlineData(24 * 28)]
    public void A_clock_that_is_wrong_for_a_moment_leads_nobody_back(int hoursWrong)
    {
        m_clock.Now = m_clock.Now.AddDays(11);
        m_game.SignInAgain();
        var payload = m_game.Payload();
        payload.lastLevelIndex = 40;
        long start = m_game.Tell(payload).hatchlingDive!.startTime;
        m_game.TellOfWins(new Inventory.OperationUpdateDiveProgress(1, start), new Inventory.OperationUpdateDiveProgress(2, start));
        Assert.NotEmpty(Claim("smallchest", 2));
        foreach (int hours in new[] { hoursWrong, -hoursWrong })
        {
            m_clock.Now = m_clock.Now.AddHours(hours);
            m_game.SignInAgain();
            m_game.Tell();
        }

        Assert.Equal(2, m_game.Tell().hatchlingDive!.progress);
        Assert.Empty(Claim("smallchest", 2));
    }

    /// <summary>A wrong clock ends the dive once before, and of the last wins the server hears only after the end. An old copy of its file gives nothing twice.</summary>
    [Fact]
    public void What_was_reached_and_not_opened_waits_in_the_mailbox_once()
    {
        m_clock.Now = m_clock.Now.AddDays(11);
        m_game.SignInAgain();
        var payload = m_game.Payload();
        payload.lastLevelIndex = 40;
        long start = m_game.Tell(payload).hatchlingDive!.startTime;
        m_game.TellOfWins(Win(1, 8));
        Assert.NotEmpty(Claim("smallchest", 2));
        var copy = new OldCopy(m_server, m_game);
        Wait(days: 28);
        Assert.Equal([ItemTypes.HardCoin], TakeMail());
        Wait(days: -28);
        Assert.Empty(Claim("smallchest", 5));
        Wait(days: 4);
        m_game.TellOfWins(Win(9, 18));
        Assert.Equal([ItemTypes.BoosterHammer, ItemTypes.PreGameBoosterThudra, ItemTypes.HardCoin, ItemTypes.BoosterHulvar, ItemTypes.Outfit, ItemTypes.CraftingToken], TakeMail());
        copy.Return(m_game.Tell());
        Assert.DoesNotContain(m_game.Tell().itemBundles, static bundle => Inventory.Claimable(bundle.source));

        IEnumerable<Inventory.OperationBase> Win(int first, int last) =>
            Enumerable.Range(first, last - first + 1).Select(place => new Inventory.OperationUpdateDiveProgress(place, start));

        void Wait(int days)
        {
            m_clock.Now = m_clock.Now.AddDays(days);
            m_game.SignInAgain();
        }

        IEnumerable<ItemTypes> TakeMail()
        {
            var left = Assert.Single(m_game.Tell().itemBundles, static bundle => Inventory.Claimable(bundle.source));
            m_game.Tell(new Inventory.OperationClaimBundle(left.id));
            return left.items.Select(static gift => gift.type);
        }
    }

    [Fact]
    public void A_chest_opens_once_when_it_is_reached_and_while_the_dive_runs()
    {
        long start = Begin().startTime;
        int gems = Count(ItemTypes.HardCoin);
        Assert.Empty(Claim("smallchest", 5));
        for (int i = 1; i <= 5; i++)
            m_game.TellOfWins(new Inventory.OperationUpdateDiveProgress(i, start));
        Assert.Equal([ItemTypes.PreGameBoosterPyrraAndVexel], Claim("smallchest", 2).Select(static gift => gift.type));
        Assert.Equal(30, Assert.Single(Claim("smallchest", 5)).count);
        Assert.Equal(gems + 30, Count(ItemTypes.HardCoin));
        Assert.All(new[] { 2, 3, 5, 9, -1 }, level => Assert.Empty(Claim("smallchest", level)));
        Assert.Equal([true, true, false, false], m_game.Tell().hatchlingDive!.smallChestClaimed);

        Assert.Empty(Claim("grandchest"));
        m_game.TellOfWins(Enumerable.Range(6, 13).Select(place => new Inventory.OperationUpdateDiveProgress(place, start)));
        Assert.Equal([ItemTypes.Outfit, ItemTypes.CraftingToken], Claim("grandchest").Select(static gift => gift.type));
        Assert.Empty(Claim("grandchest"));

        m_clock.Now = m_clock.Now.AddHours(2);
        m_game.SignInAgain();
        Assert.Null(m_game.Tell().hatchlingDive);
        Assert.Empty(Claim("smallchest", 9));
    }

    private HatchlingDiveData Begin() =>
        m_game.Merge(m_game.Ask<PlayerStatusResponse>("/dev/event?name=Dive&mode=on&minutes=60", m_game.Payload())).hatchlingDive!;

    private int Count(ItemTypes type) => m_game.Tell().Inventory.First(item => item.itemType == type).count;

    /// <summary>Nothing when it is refused.</summary>
    private GachaGiftItem[] Claim(string chest, int? level = null)
    {
        var reply = m_game.Ask<HatchlingDiveClaimChestResponse>($"/hatchlingdive/{chest}/claim" + (level == null ? "" : "?chestIndex=" + level), m_game.Payload());
        if (reply.Status == HttpStatusCode.OK)
            return m_game.Merge(reply).giftItems;
        Assert.Equal(HttpStatusCode.BadRequest, reply.Status);
        return [];
    }
}
