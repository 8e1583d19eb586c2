using System.Net;
using Plumora.Backend.Calendar;
using Plumora.Backend.Chests;
using Plumora.Backend.Players;
using Plumora.Backend.Web;
using Plumora.Game;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

public sealed class ChestsTests : IDisposable
{
    private const int Draws = 100_000;

    private readonly SetClock m_clock = new();
    private readonly ManyChests m_many = new();
    private readonly GameServer m_server;
    private readonly Caller m_game;

    public ChestsTests()
    {
        m_server = ServerStage.Start(new ServerSettings
        {
            HasCheats = true, Clock = m_clock, Calendar = new EventCalendar(), Chance = new Random(5), Hosts = [.. Features.MakeAll<FeatureHost>(), m_many],
        });
        m_game = new Caller(m_server);
    }

    public void Dispose()
    {
        m_game.Dispose();
        ServerStage.Stop(m_server);
    }

    [Fact]
    public void Chests_hold_what_the_game_says_they_hold()
    {
        Assert.Equal("", GiftConfig.Read(new BuiltInConfig(m_server.Settings.Content)).Validate().message);
        foreach (var (bucket, mode) in ((string, PopupLootboxInfo.Mode)[])[("basic", PopupLootboxInfo.Mode.BasicChest), ("premium", PopupLootboxInfo.Mode.PremiumChest), ("help", PopupLootboxInfo.Mode.HelpChest)])
        {
            m_game.Merge(m_game.Ask<GachaTokenConsumeResponse>("/many?bucket=" + bucket, m_game.Payload()));
            Assert.Equal(100, PopupLootboxInfo.RatesOf(mode).Sum(static line => line.Percent), 3);
            foreach (var (textId, percent) in PopupLootboxInfo.RatesOf(mode))
                Assert.InRange(m_many.Drawn.GetValueOrDefault(textId) / (double)Draws, percent / 100 - 0.005, percent / 100 + 0.005);
            Assert.Equal(mode == PopupLootboxInfo.Mode.HelpChest ? 2 : 3, m_many.Size);
        }
    }

    [Fact]
    public void A_key_goes_first_then_a_free_chest_and_money_only_when_it_was_agreed_to()
    {
        Refuse("GachaToken");
        Refuse("HardCoin&autobuy");
        m_game.Tell(new Inventory.OperationAddItem(ItemTypes.GachaToken, null, 1), new Inventory.OperationAddItem(ItemTypes.BirdCoin, null, 2900));
        var opened = Open("GachaToken&autobuy");
        Assert.Equal((3000, 0, 3), (Count(opened, ItemTypes.BirdCoin), Count(opened, ItemTypes.GachaToken), opened.giftItems.Length));

        // Nobody has earned a free one yet.
        Refuse("GachaToken");
        m_game.Tell(At(level: 10));
        var free = Open("GachaToken");
        Assert.Equal(free.timestamp, free.lastFreeGachaUsedDate);
        Refuse("GachaToken");
        Pass(TimeSpan.FromSeconds(14399));
        Refuse("GachaToken");
        Pass(TimeSpan.FromSeconds(1));
        Open("GachaToken");
        Assert.Equal(HttpStatusCode.BadRequest, m_game.Ask<ResponseBase>("/gacha/reset/timer?playerId=somebody", m_game.Payload()).Status);
        m_game.Tell();
        Assert.Equal(HttpStatusCode.OK, m_game.Ask<ResponseBase>("/gacha/reset/timer?playerId=" + m_game.Id).Status);
        Open("GachaToken");

        // A clock that ran ahead is put right: the next one comes after the usual time.
        Pass(TimeSpan.FromDays(30));
        Open("GachaToken");
        Pass(TimeSpan.FromDays(-29));
        m_game.Tell();
        Pass(TimeSpan.FromSeconds(14400));
        Open("GachaToken");

        var before = m_game.Tell();
        var bought = Open("GachaToken&autobuy");
        Assert.True(Count(bought, ItemTypes.BirdCoin) <= Count(before, ItemTypes.BirdCoin) - 1800);
        Refuse("GachaTokenHelp");
    }

    [Fact]
    public void A_chest_is_opened_once_however_often_its_request_arrives()
    {
        m_game.Tell(new Inventory.OperationAddItem(ItemTypes.GachaTokenGood, null, 2));
        var payload = m_game.Payload();
        var first = m_game.Ask<GachaTokenConsumeResponse>("/gacha/consume?gachaType=GachaTokenGood", payload).Answer!;
        var second = m_game.Merge(m_game.Ask<GachaTokenConsumeResponse>("/gacha/consume?gachaType=GachaTokenGood", payload));
        Assert.Equal(1, Count(second, ItemTypes.GachaTokenGood));
        Assert.Equal(first.giftItems.Select(static gift => gift.giftItemId), second.giftItems.Select(static gift => gift.giftItemId));
    }

    [Fact]
    public void A_game_that_is_killed_while_it_opens_chests_gets_everything_once()
    {
        const int Keys = 25;
        using var device = new GameStage();
        var way = new KnownWay(m_server);
        device.StartAt(m_server);
        var account = device.SignIn(m_server);
        device.Progress.SetLastLevelIndex(20);
        device.Inventory.ApplyOperation(new Inventory.OperationAddItem(ItemTypes.GachaToken, null, Keys));
        Assert.Equal(GameRequestError.NoError, device.Sync());
        int before = m_many.Granted;
        var chance = new Random(8);
        for (int i = 0; i < Keys; i++)
        {
            device.StartAt(m_server.Address, way, way);
            device.SignIn(m_server, account);
            var stall = device.Get<PopupGachaUnboxing>();
            stall.Open();
            device.World.StepSeconds(0.7);
            stall.UnboxGacha(stall.Object.GetAllBelow<GachaBox>().First(static box => box.GachaType == ItemTypes.GachaToken), wasRewardVideo: false);
            Assert.True(stall.IsUnboxingInProgress);
            device.World.StepSeconds(0.45);
            // On a slow machine the server may never be asked in time: once it is.
            if (i == 0)
                device.WaitFor(() => m_many.Granted > before);
            for (int frame = chance.Next(60); frame > 0; frame--)
            {
                device.World.Step(0.01);
                Thread.Sleep(1);
            }
        }

        way.Settle();
        device.StartAt(m_server);
        device.SignIn(m_server, account);
        device.WaitFor(() => device.Sync() == GameRequestError.NoError && !device.Inventory.OpHistory.Any());
        int opened = Keys - device.Inventory.GetGachaTokens(ItemTypes.GachaToken);
        Assert.InRange(opened, 1, Keys);
        Assert.Equal(3 * opened, m_many.Granted - before);
        Assert.Equal(ServerStage.Owned(m_server, account.PlayerId), device.Owned());
    }

    /// <summary>After one lost answer it is asked for once more, and the player notices nothing. After two they are told so.</summary>
    [Theory, InlineData(1), InlineData(2)]
    public void A_chest_whose_answer_got_lost_is_shown_before_another_is_paid_for(int lostAnswers)
    {
        using var device = new GameStage();
        var way = new KnownWay(m_server);
        device.StartAt(m_server.Address, way, way);
        device.SignIn(m_server);
        device.Progress.SetLastLevelIndex(20);
        device.Inventory.ApplyOperation(new Inventory.OperationAddItem(ItemTypes.GachaTokenGood, null, 2));
        Assert.Equal(GameRequestError.NoError, device.Sync());
        device.Get<PopupGachaUnboxing>().Open();
        device.World.StepSeconds(1);
        way.LosesAnswers = true;
        OpenPremium();
        device.WaitFor(() => way.LostUrls.Count(static url => url.Contains("/gacha/", StringComparison.Ordinal)) == lostAnswers);
        way.LosesAnswers = false;
        if (lostAnswers == 2)
        {
            device.WaitFor(() => device.Get<PopupGenericError>().IsOpened);
            device.Get<PopupGenericError>().OnBackButtonPress();
            Assert.Equal(GameRequestError.NoError, device.Sync());
            device.World.StepSeconds(2);
            Assert.Equal(1, device.Count(ItemTypes.GachaTokenGood));
            OpenPremium();
        }

        device.WaitFor(() => device.Popups.ChestUnboxer.GetLastReward() != null);
        Assert.Equal(1, device.Count(ItemTypes.GachaTokenGood));

        void OpenPremium()
        {
            device.Get<PopupGachaUnboxing>().Object.GetAllBelow<GachaBox>().Single(static box => box.GachaType == ItemTypes.GachaTokenGood).OnButtonOpenNow();
            device.World.StepSeconds(1);
        }
    }

    /// <summary>The game was closed after a film on the way home, before its gift came.</summary>
    [Fact]
    public void The_next_film_also_brings_the_gift_that_an_earlier_one_left()
    {
        using var device = new GameStage().StartAt(m_server);
        device.SignIn(m_server);
        device.Services.InitializeAds();
        device.Inventory.ApplyOperation(new Inventory.OperationVideoReward(HatchServices.PlacementInterstitialRewarded));
        Assert.Equal(GameRequestError.NoError, device.Sync());
        Assert.Equal(1, device.Count(ItemTypes.GachaTokenRewardedInterstitial));
        var chests = GachaButton.Template.Copy<GachaButton>(device.Popups.PopupRoot);
        device.World.StepSeconds(1);
        Assert.Empty(chests.Object.GetAllBelow<CountBadge>());

        bool isOver = false;
        var offer = device.Get<PopupRewardedInterstitial>();
        offer.Open(() => isOver = true, null);
        device.World.StepSeconds(1);
        offer.OnWatch();
        device.WaitFor(() => device.Popups.ChestUnboxer.IsWaitingForClaim);
        Assert.Equal(2, device.Popups.ChestUnboxer.Object.GetAllBelow<IRewardItem>().Count);
        device.Popups.ChestUnboxer.OnButtonClaim();
        device.WaitFor(() => isOver);
        Assert.Equal(0, device.Count(ItemTypes.GachaTokenRewardedInterstitial));
    }

    [Fact]
    public void Testers_choose_what_the_next_chest_holds()
    {
        var wanted = new GiftItemConfig { giftItemId = "debug", type = ItemTypes.BoosterHammer, min = 7, max = 7 };
        Assert.Equal(HttpStatusCode.OK, m_game.Ask<ResponseBase>($"/gacha/update?playerId={m_game.Id}&giftId=debug", wanted).Status);
        m_game.Tell(new Inventory.OperationAddItem(ItemTypes.GachaToken, null, 2));
        Assert.Equal((ItemTypes.BoosterHammer, 7), (Open("GachaToken").giftItems.Single().type, 7));
        Assert.Equal(3, Open("GachaToken").giftItems.Length);
    }

    [Fact]
    public void A_video_brings_a_key_that_opens_one_gift()
    {
        var rewarded = m_game.Tell(new Inventory.OperationVideoReward("LevelStartInterstitial.Rewarded"));
        Assert.Equal(1, Count(rewarded, ItemTypes.GachaTokenRewardedInterstitial));
        Assert.Single(Open("GachaTokenRewardedInterstitial").giftItems);
    }

    [Fact]
    public void A_gift_a_day_waits_until_it_is_taken_and_a_long_rest_begins_anew()
    {
        Assert.Empty(m_game.Tell(At(level: 7)).itemBundles);
        var day = m_game.Tell(At(level: 8));
        for (int i = 0; i < 9; i++)
        {
            var bundle = Assert.Single(day.itemBundles);
            Assert.Equal((BundleSource.DailyReward, i % 7, 7), (bundle.source, day.dailyReward!.lastRewardIndex, day.dailyReward.days.Length));
            Assert.Equal(day.dailyReward.days[i % 7].rewards.Select(static prize => (prize.type, prize.min)), bundle.items.Select(static gift => (gift.type, gift.count)));
            Pass(TimeSpan.FromHours(30));
            Assert.Equal(bundle.id, Assert.Single(m_game.Tell().itemBundles).id);
            var taken = m_game.Tell(new Inventory.OperationClaimBundle(bundle.id));
            Assert.Empty(taken.itemBundles);
            Assert.Equal(1200 * 60, taken.dailyReward!.secondsUntilNextClaim);
            Pass(TimeSpan.FromMinutes(1199));
            Assert.Empty(m_game.Tell().itemBundles);
            Pass(TimeSpan.FromMinutes(1));
            day = m_game.Tell();
        }

        m_game.Tell(new Inventory.OperationClaimBundle(day.itemBundles.Single().id));
        Pass(TimeSpan.FromMinutes(2880));
        Assert.Equal(0, m_game.Tell().dailyReward!.lastRewardIndex);
    }

    [Theory]
    [InlineData(2.9, 0)]
    [InlineData(3, 3)]
    [InlineData(7, 4)]
    [InlineData(400, 5)]
    public void Who_comes_back_finds_more_after_a_longer_time(double days, int gifts)
    {
        Assert.Empty(m_game.Tell().itemBundles);
        Pass(TimeSpan.FromDays(days));
        var welcome = m_game.Tell().itemBundles;
        Assert.Equal(gifts, welcome.Sum(static bundle => bundle.items.Count));
        Assert.All(welcome, static bundle => Assert.Equal(BundleSource.WelcomeBack, bundle.source));
        Pass(TimeSpan.FromDays(days));
        Assert.Equal(welcome.Count, m_game.Tell().itemBundles.Count);
    }

    private void Pass(TimeSpan time)
    {
        m_clock.Now += time;
        m_game.SignInAgain();
    }

    private RequestPlayerStatus.RequestData At(int level)
    {
        var payload = m_game.Payload();
        payload.lastLevelIndex = level;
        return payload;
    }

    private GachaTokenConsumeResponse Open(string type) => m_game.Merge(m_game.Ask<GachaTokenConsumeResponse>("/gacha/consume?gachaType=" + type, m_game.Payload()));

    private void Refuse(string type)
    {
        Assert.Equal(HttpStatusCode.BadRequest, m_game.Ask<GachaTokenConsumeResponse>("/gacha/consume?gachaType=" + type, m_game.Payload()).Status);
        m_game.Tell();
    }

    private static int Count(PlayerStatusResponse status, ItemTypes type) => status.Inventory.First(item => item.itemType == type).count;

    /// <summary>Opens chests by the thousand and counts what is in them by the lines of the rates that players see.</summary>
    private sealed class ManyChests : FeatureHost
    {
        public Dictionary<string, int> Drawn { get; } = [];

        public int Size { get; private set; }

        /// <summary>Everything that the server has given to anybody.</summary>
        public int Granted { get; private set; }

        public override bool Take(Visit visit, GachaGiftItem gift)
        {
            Granted++;
            return false;
        }

        public override void AddCalls(CallBook calls) => calls.Add("/many", (visit, call) =>
        {
            Drawn.Clear();
            for (int i = 0; i < Draws;)
            {
                var gifts = visit.DrawGift(call.Text("bucket")).ToArray();
                Size = gifts.Length;
                foreach (var gift in gifts)
                {
                    string line = LineOf((gift.replacedItem ?? gift).type);
                    Drawn[line] = Drawn.GetValueOrDefault(line) + 1;
                    i++;
                }
            }

            return new GachaTokenConsumeResponse();
        });

        private static string LineOf(ItemTypes type) => type switch
        {
            ItemTypes.Outfit => "TID_GACHA_DROP_RATE_OUTFITS",
            ItemTypes.LevelBoundInventoryItem => "TID_NEXT_LEVEL_HELP_X",
            ItemTypes.CraftingToken => "TID_GACHA_DROP_RATE_CRAFTING_MATERIAL",
            ItemTypes.UnlimitedLives => "TID_GACHA_DROP_RATE_UNLIMITED_LIVES",
            _ => "TID_BOOSTERS_X",
        };
    }
}
