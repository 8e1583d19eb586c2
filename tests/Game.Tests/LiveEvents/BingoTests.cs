using System.Numerics;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using Pattern = Plumora.Game.Player.QuestConfig.BingoPattern;

namespace Plumora.Game.LiveEvents;

public sealed class BingoTests
{
    /// <summary>Rows from above; x is an open cell.</summary>
    [Theory]
    [InlineData("....x x.... ..... ..... .....", "")]
    [InlineData("...xx ..... ..... ..... .....", "HLine2")]
    [InlineData("..... .xxx. .x... .x... .....", "HLine2 VLine2 HLine3 VLine3 FSlash2")]
    [InlineData("xxxxx ..... ..... ..... .....", "HLine2 HLine3 HLine5")]
    [InlineData("....x ....x ....x ....x ....x", "VLine2 VLine3 VLine5")]
    [InlineData("..... ..... ..x.. ...x. ....x", "BSlash2 BSlash3")]
    [InlineData("..... ..... ....x ...x. ..x..", "FSlash2 FSlash3")]
    [InlineData("xx... xx... ..... ..... .....", "HLine2 VLine2 BSlash2 FSlash2 Box2")]
    [InlineData("x...x .x.x. ..x.. .x.x. x...x", "BSlash2 FSlash2 BSlash3 FSlash3 CrossX Corners CycleDiagonal CycleTest")]
    [InlineData("x.... .x... ..x.. ...x. ....x", "BSlash2 BSlash3 CycleDiagonal")]
    [InlineData("....x ...x. ..x.. .x... x....", "FSlash2 FSlash3 CycleDiagonal")]
    [InlineData("..x.. ..x.. xxxxx ..x.. ..x..", "HLine2 VLine2 HLine3 VLine3 HLine5 VLine5 BSlash2 FSlash2 CrossT CycleTest")]
    [InlineData("xxxxx x...x x...x x...x xxxxx", "HLine2 VLine2 HLine3 VLine3 HLine5 VLine5 BSlash2 FSlash2 Corners Frame CycleTest")]
    [InlineData(".x. xxx .x.", "HLine2 VLine2 HLine3 VLine3 BSlash2 FSlash2 CrossT CycleTest")]
    [InlineData("xxx xxx xxx", "HLine2 VLine2 HLine3 VLine3 BSlash2 FSlash2 BSlash3 FSlash3 Box2 Box3 CrossX CrossT Corners Frame Full CycleDiagonal CycleTest")]
    [InlineData("xxxx xxxx xxxx xxxx", "HLine2 VLine2 HLine3 VLine3 BSlash2 FSlash2 BSlash3 FSlash3 Box2 Box3 CrossX Corners Frame Full CycleDiagonal CycleTest")]
    [InlineData("", "")]
    public void A_card_completes_shapes(string rows, string complete)
    {
        var card = Read(rows);
        Assert.Equal(complete, string.Join(' ', Enum.GetValues<Pattern>().Where(card.CanClaim)));
    }

    /// <summary>The pictures of the shapes show them in this order.</summary>
    [Theory]
    [InlineData(5, Pattern.CycleDiagonal, "x.....x.....x.....x.....x|....x...x...x...x...x....")]
    [InlineData(3, Pattern.CycleTest, "x.x...x.x|x.x.x.x.x|.x.xxx.x.|xxxx.xxxx")]
    [InlineData(4, Pattern.CycleTest, "x..x........x..x|x..x.xx..xx.x..x|xxxxx..xx..xxxxx")]
    [InlineData(4, Pattern.CrossT, "")]
    [InlineData(5, Pattern.Box3, "")]
    public void Exact_shapes_name_their_cells(int size, Pattern pattern, string cells) =>
        Assert.Equal(cells, string.Join('|', Read(new string('.', size * size)).PatternList(pattern).Select(static mask => string.Concat(mask.Select(static isMarked => isMarked ? 'x' : '.')))));

    [Theory]
    [InlineData(25, 25, 99, "")]
    [InlineData(25, 24, 1, "Bingo event info has different length arrays.")]
    [InlineData(0, 0, 0, "Bingo data is empty.")]
    [InlineData(24, 24, 1, "Bingo data is not a square.")]
    [InlineData(4, 4, 100, "Bingo number out of range.")]
    [InlineData(4, 4, -1, "Bingo number out of range.")]
    public void A_broken_card_says_what_is_wrong(int numbers, int opened, int number, string fault)
    {
        using var stage = new GameStage();
        var result = new BingoLogic().SetData(new PlayerRecords(), new MiniEventInfo { numbers = [.. Enumerable.Repeat(number, numbers)], opened = new bool[opened] }).Validate();
        Assert.Equal((fault.Length == 0, fault), (result.isValid, result.message));
    }

    /// <summary>A washed card looks new again, and without a shell the lesson would end in the shop.</summary>
    [Fact]
    public void The_lesson_comes_once_for_each_event_and_only_with_a_shell_in_hand()
    {
        using var stage = new GameStage().Start();
        var info = MakeBingo(stage);
        stage.Tell(info);
        Assert.False(Arrives(stage));
        stage.Inventory.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", 1));
        Assert.True(Arrives(stage));
        stage.TellAgain();
        Assert.False(Arrives(stage));
        info.startTime++;
        stage.Tell(info);
        Assert.True(Arrives(stage));
        Assert.Empty(stage.Errors);
    }

    [Fact]
    public void Enter_opens_the_lessons_shell_and_leaves_the_shop_alone()
    {
        using var stage = new GameStage().Start();
        stage.Tell(MakeBingo(stage));
        stage.Inventory.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", 1));
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        var card = stage.Get<PopupMiniEventBingo>();
        card.Open(PopupMiniEventBingo.Host, PopupMiniEventBingo.HostsOwnOutfit, showTutorial: true);
        foreach (int _ in (int[])[1, 2])
        {
            stage.World.StepSeconds(2);
            stage.TapScreen(new Vector2(2));
        }

        stage.World.StepSeconds(5);
        Assert.True(card.DisableClosing);
        stage.PressKey("Enter");
        stage.World.StepSeconds(1);
        Assert.False(card.DisableClosing);

        stage.Popups.CloseAllPopups();
        stage.World.StepSeconds(1);
        PlayerState.Current.First(Inventory.ItemTypes.BingoToken)!.count = 0;
        stage.Get<PopupMiniEventBingo>().Open("", -1, showTutorial: false);
        stage.World.StepSeconds(1);
        stage.PressKey("Enter");
        Assert.False(stage.Popups.IsPopupOpen<PopupBuyBingoBall>());
    }

    [Fact]
    public void Shells_cost_gems_and_without_gems_there_are_none()
    {
        using var stage = new GameStage().Start();
        var info = MakeBingo(stage);
        stage.Tell(info);
        foreach (var (gems, isOver, left, shells) in ((int, bool, int, int)[])[(100, false, 80, 3), (19, false, 19, 3), (100, true, 100, 3)])
        {
            PlayerState.Current.First(Inventory.ItemTypes.HardCoin)!.count = gems;
            var shop = stage.Get<PopupBuyBingoBall>();
            shop.Open();
            stage.World.StepSeconds(1);
            Assert.Equal("x3", stage.Text(shop, "Amount"));
            Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
            // The server would take the gems, and give no shells any more.
            if (isOver)
                info.endTime = info.startTime + 1;
            stage.Tell(info);
            shop.Buy();
            shop.Buy();
            Assert.Equal((left, shells), (PlayerState.Current.First(Inventory.ItemTypes.HardCoin)!.count, BingoLogic.TokenCount));
            stage.Popups.CloseAllPopups();
            stage.World.StepSeconds(1);
        }
    }

    [Fact]
    public void The_plus_beside_an_empty_counter_leads_to_the_shop()
    {
        using var stage = new GameStage().Start();
        stage.Tell(MakeBingo(stage));
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        var card = stage.Get<PopupMiniEventBingo>();
        card.Open("", -1, showTutorial: false);
        stage.World.StepSeconds(1);
        stage.Tap(card, "More");
        Assert.True(stage.Popups.IsPopupOpen<PopupBuyBingoBall>());
        Assert.True(stage.Popups.StatusBar.GemCountTransform.Object.IsActive);
    }

    /// <summary>No server answers here, so the first claim fails. The next one may succeed, and then there is a team.</summary>
    [Fact]
    public void A_team_is_explained_only_when_there_is_one()
    {
        using var stage = new GameStage().Start();
        stage.Login("me", HatchServices.UserLoginStatuses.SameUser);
        var info = MakeBingo(stage);
        info.SB_isSocial = true;
        Array.Fill(info.opened, true);
        foreach (bool hasTeam in (bool[])[false, true])
        {
            info.SB_hasClaimedBingoOnce = hasTeam;
            stage.Tell(info);
            var card = stage.Get<PopupMiniEventBingo>();
            card.Open("", -1, showTutorial: false);
            stage.World.StepSeconds(2);
            stage.Get<PopupGenericError>().Close();
            stage.World.StepSeconds(2);
            Assert.Equal(hasTeam, stage.Popups.IsPopupOpen<PopupSocialBingoFTUE>());
            stage.Popups.CloseAllPopups();
            stage.World.StepSeconds(1);
        }
    }

    private static bool Arrives(GameStage stage)
    {
        stage.World.StepSeconds(1);
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        stage.Popups.StartRoutine(stage.Popups.PopupScheduler.BingoEvent());
        bool isShown = stage.Popups.IsPopupOpen<PopupMiniEventBingo>();
        stage.World.StepSeconds(2);
        if (isShown)
        {
            var popup = stage.Get<PopupMiniEventBingo>();
            stage.PressBack();
            Assert.True(popup is { IsOpened: true, DisableClosing: true });
            stage.Popups.CloseAllPopups();
            stage.World.StepSeconds(1);
        }

        return isShown;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void What_would_be_lost_is_announced_only_where_it_follows(int shells)
    {
        using var stage = new GameStage().Start();
        stage.Tell(MakeBingo(stage));
        GameConfig.Instance!.SetData("""{"livesEnabledAtLevel": 99}""");
        GameManager.Instance!.AddBingoTokenAmount(shells);
        stage.Get<PopupOutOfTurns>().Open(null, null, null, null, static () => { });
        var page = stage.WaitFor<PopupOutOfTurns>().Object.FindDeep("At stake")!;
        Assert.Equal((true, shells > 0, shells > 0), (page.ActiveSelf, page.Find("Text")!.ActiveSelf, page.Find("List")!.ActiveSelf));
    }

    private static MiniEventInfo MakeBingo(GameStage stage)
    {
        var info = stage.MakeEvent(QuestConfig.MiniEventType.Bingo);
        (info.numbers, info.opened, info.rewards) = ([1, 2, 3, 4], new bool[4], [new BingoRewardInfo { pattern = Pattern.Full }]);
        return info;
    }

    private static BingoLogic Read(string rows)
    {
        bool[] opened = [.. rows.Where(static cell => cell != ' ').Select(static cell => cell == 'x')];
        return new BingoLogic().SetData(new PlayerRecords(), new MiniEventInfo { numbers = [.. Enumerable.Range(0, opened.Length)], opened = opened });
    }
}
