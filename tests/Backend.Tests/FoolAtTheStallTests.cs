using Lumet;
using Plumora.Backend.Web;
using Plumora.Engine;
using Plumora.Game;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

/// <summary>Somebody presses whatever can be bought, opened, refused or left, with the real store and server behind it.</summary>
public sealed class FoolAtTheStallTests : IDisposable
{
    private const int LevelsWon = 40;

    private readonly GameStage m_device = new();
    private readonly GameServer m_server;
    private readonly List<string> m_done = [];

    public FoolAtTheStallTests() => m_server = ServerStage.Start(new ServerSettings { Clock = m_device.Clock });

    private static SetDialogs Dialogs => (SetDialogs)VornSDK.Dialogs;

    private PopupBase? Front => m_device.Popups.PopupRoot.GetAllBelow<PopupBase>().FindLast(static popup => popup.IsOpened);

    public void Dispose()
    {
        m_device.Dispose();
        ServerStage.Stop(m_server);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_begun_ends_and_every_number_is_right(int seed)
    {
        const int Rounds = 6, Follies = 14;
        var fool = new Random(seed);
        var way = new StormyWay(seed) { IsCalm = true };
        var player = GoHome(way);
        for (int round = 0; round < Rounds; round++)
        {
            way.IsCalm = round % 2 == 0;
            m_device.Clock.Now += TimeSpan.FromHours(fool.Next(30));
            m_device.Services.DebugSetAdsReady(HatchServices.PlacementVideoRewardGacha, fool.Next(2) == 0);
            m_device.Inventory.ApplyOperation(new Inventory.OperationWithdrawMoney(ItemTypes.HardCoin, m_device.Inventory.GetHardCoins() / 2, null));
            OfferConfig.UpdateTriggerPoint(OfferConfig.TriggerPoint.CompleteAnyLevel);
            m_device.Popups.StartRoutine(m_device.Popups.PopupScheduler.IslandOffers());
            for (int i = 0; i < Follies; i++)
                Meddle(fool);
            ComeToRest();
            way.Settle();
            m_device.WaitFor(() => m_device.Sync() == GameRequestError.NoError && !m_device.Inventory.OpHistory.Any());
            Assert.Equal(ServerStage.Owned(m_server, player.PlayerId), m_device.Owned());
        }
    }

    private static List<Button> ButtonsOf(SceneObject root) => root.GetAllBelow<Button>().FindAll(static button => button.Object.IsActive && button.CanAct);

    private SignedIn GoHome(StormyWay way)
    {
        m_device.StartAt(m_server, way);
        var player = m_device.SignIn(m_server);
        m_device.Services.StartRoutine(m_device.Services.InitializePayments());
        m_device.WaitFor(static () => Till.IsOpen);
        m_device.Progress.SetLastLevelIndex(LevelsWon);
        TutorialBase.SetPersistentProgress(TutorialBase.GetTutorialFlagsForLevelProgress(LevelsWon));
        GameManager.Instance!.PrepareLevelToStart(true);
        Assert.Equal(GameRequestError.NoError, m_device.Sync());
        m_device.World.Scenes.LoadNow("ch1");
        m_device.World.StepSeconds(1);
        return player;
    }

    private void Meddle(Random fool)
    {
        Dialogs.Purchase = fool.Next(4) == 0 ? PurchaseAnswer.Cancel : PurchaseAnswer.Buy;
        Dialogs.Advert = (AdvertAnswer)fool.Next(3);
        var buttons = m_device.Popups.ChestUnboxer.IsWaitingForClaim ? ButtonsOf(m_device.Popups.ChestUnboxer.Object)
            : Front is { } popup ? ButtonsOf(popup.Object)
            : ButtonsOf(IslandMenus.Instance!.Object).FindAll(static button => button.Object.GetAbove<GachaButton>() != null || button.Name is "Shop" or "Root");
        if (buttons.Count > 0 && fool.Next(8) > 0)
            Press(buttons[fool.Next(buttons.Count)]);
        else
            m_device.PressBack();
        Pass(fool.Next(4) switch { 0 => 0.02f, 1 => 0.3f, 2 => 1, _ => 2.5f });
    }

    private void Press(Button button)
    {
        m_done.Add(button.Name);
        m_device.Tap(button.Rect);
    }

    /// <summary>The server needs a moment of real time for each frame.</summary>
    private void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= 0.02f)
        {
            m_device.World.Step(0.02f);
            Thread.Sleep(1);
        }
    }

    private void ComeToRest()
    {
        for (int i = 0; i < 120; i++)
        {
            Pass(1);
            if (m_device.Popups.ChestUnboxer.IsWaitingForClaim)
            {
                Press(ButtonsOf(m_device.Popups.ChestUnboxer.Object)[0]);
            }
            else if (Front is { } popup)
            {
                Leave(popup);
            }
            else if (m_device.Popups is { IsAnyPopupOpen: false, IsAnyPopupOpening: false, IsGlobalInputBlocked: false })
            {
                Check();
                return;
            }
        }

        Assert.Fail("There is no way out after " + Story());
    }

    private void Leave(PopupBase popup)
    {
        if (ButtonsOf(popup.Object).Find(static button => button.Name == "Close") is { } close)
            Press(close);
        else
            m_device.PressBack();
    }

    private void Check()
    {
        Pass(1);
        var bar = m_device.Popups.StatusBar;
        var inventory = m_device.Inventory;
        Assert.True(bar is { CounterUpdateSuspended: false, Object.IsActive: true, GemShopButton.Object.ActiveSelf: true }, "The bar isn't itself after " + Story());
        Assert.True((inventory.GetHardCoins(), inventory.GetBirdCoins(), inventory.GetCraftingToken()) == (Shown("Gems"), Shown("Coins"), Shown("Craft")), "Wrong numbers after " + Story());
        Assert.Equal(1, m_device.World.Time.TimeScale);

        int Shown(string name) => bar.Object.FindDeep(name)!.Get<StatusBarCounter>()!.ActualAmount;
    }

    private string Story() => string.Join(", ", m_done.TakeLast(60));
}
