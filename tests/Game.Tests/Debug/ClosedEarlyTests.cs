using Lumet;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Debug;

/// <summary>Whenever a popup is taken away, in the middle of its slide or of what it shows, the player has the island back as it was.</summary>
public sealed class ClosedEarlyTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Theory, InlineData(0.1), InlineData(1.6)]
    public void Every_popup_gives_back_touches_counters_and_time(double seconds)
    {
        m_stage.GoHome(30);
        m_stage.SettleAtHome();
        var before = Look();
        foreach (var type in PopupTemplate.FindAll().Select(static template => template.PopupType))
        {
            m_stage.Popups.GetPopup(type)!.DebugOpen();
            m_stage.World.StepSeconds(seconds);
            // Some are followed by others.
            for (int i = 0; i < 20 && (m_stage.Popups.IsAnyPopupOpen || m_stage.Popups.IsAnyPopupOpening || Look() != before); i++)
            {
                m_stage.Popups.CloseAllPopups();
                m_stage.Settle();
            }

            Assert.Equal((type.Name, before), (type.Name, Look()));
        }
    }

    /// <summary>Whoever holds something lets go of it when the world ends, and finds little of it left.</summary>
    [Theory]
    [InlineData("a reveal")]
    [InlineData("a claim")]
    [InlineData("a mission")]
    [InlineData("the welcome")]
    public void The_game_can_be_closed_at_any_moment(string during)
    {
        m_stage.World.Web.Transport = new Silence();
        HatchConfig.HomeServer = Task.FromResult("http://127.0.0.1:1");
        m_stage.Start();
        var popups = m_stage.Popups;
        GachaGiftItem[] gifts = [new() { type = Inventory.ItemTypes.HardCoin, count = 5 }];
        switch (during)
        {
            case "a reveal":
                popups.StartRoutine(BundleClaims.CoShow(gifts));
                break;
            case "a claim":
                m_stage.Inventory.SetUnclaimedBundles([new ItemBundle { id = "castle", source = BundleSource.CollectEvent, items = [.. gifts] }]);
                popups.StartRoutine(BundleClaims.CoClaimAll(BundleSource.CollectEvent, "test", static (_, gifts) => BundleClaims.CoShow(gifts)));
                break;
            case "the welcome":
                m_stage.Inventory.SetUnclaimedBundles([new ItemBundle { id = "back", source = BundleSource.WelcomeBack, items = [.. gifts] }]);
                popups.GetPopup<PopupWelcomeBack>()!.Open();
                m_stage.World.StepSeconds(1);
                popups.GetPopup<PopupWelcomeBack>()!.OnClaim();
                break;
            default:
                m_stage.Services.EndLogin(new Session(new IdentitySessionParameters(), new SignedIn("player", "", "", new AccessToken("token", long.MaxValue), [])), HatchServices.UserLoginStatuses.SameUser);
                m_stage.World.StepSeconds(1);
                var missions = m_stage.MakeEvent(QuestConfig.MiniEventType.MicroMission);
                missions.currentMission = new MicroMissionInfo { value = 1, endTime = missions.endTime };
                m_stage.Tell(missions);
                MiniEventManager.Instance!.RequestNewMicroEvent();
                m_stage.World.StepSeconds(1);
                Assert.True(popups.IsPopupOpen<PopupWait>());
                break;
        }

        m_stage.World.StepSeconds(1);
        m_stage.World.Dispose();
        Assert.Empty(m_stage.Errors);
    }

    private (bool IsBlocked, bool IsCovered, bool IsHeld, bool HasBar, float Pace) Look()
    {
        var bar = m_stage.Popups.StatusBar;
        return (m_stage.Popups.IsGlobalInputBlocked, m_stage.Popups.IsAnyOverlayOpen, bar.CounterUpdateSuspended, bar.Object.ActiveSelf && bar.GemShopButton.Object.ActiveSelf, m_stage.World.Time.TimeScale);
    }

    private sealed class Silence : IWebTransport
    {
        public Task<WebAnswer> Send(WebRequest request, CancellationToken abandoned) => new TaskCompletionSource<WebAnswer>().Task;
    }
}
