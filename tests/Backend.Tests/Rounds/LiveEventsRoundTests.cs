using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Rounds;

public sealed class LiveEventsRoundTests : IDisposable
{
    private readonly Round m_round = new("all");

    private static MiniEventManager Events => MiniEventManager.Instance!;

    public void Dispose() => m_round.Dispose();

    [Fact]
    public void Every_live_event_tells_how_it_is_played()
    {
        m_round.Give(ItemTypes.HardCoin, 5000);
        PlayBingo();
        Dream();
        Hunt();
        Raid();
        Dive();
        TakeMission();
        TakeFromPass();
        BuildCastle();
        foreach (Action press in (Action[])[m_round.Press<StreakButton>, m_round.Press<SuperStreakButton>, m_round.Press<GlintGeneratorButton>])
        {
            press();
            m_round.Play(() => m_round.Front != null, "the event's page");
            m_round.GoHome();
        }

        m_round.AssertTold("""
            ui_action ui_element=bingo_icon action=click action_sub1=open_bingo origin_element=from_island_menus
            shop_open origin_element=bingo shop_type=bingo_shop
            currency_use currency=hc amount_cur=* amount_item=* action=purchase action_sub1=bingo action_sub2=bingo_token
            item_gain amount_item=* action=purchase action_sub1=bingo action_sub2=bingo_token
            item_use amount_item=1 action=use action_sub1=bingo action_sub2=bingo_token
            ui_action ui_element=dream_event_button action=click action_sub1=open_dream origin_element=from_island_menus
            ui_action ui_element=dream_entry action=free_entry action_sub1=0 origin_element=dream_event
            ui_action ui_element=dream_entry action=pay_entry action_sub1=* origin_element=dream_event
            currency_use currency=hc amount_cur=* amount_item=1 action=dream_entry
            dreaming_riches dream_floor=* dream_cloud_choice=* dream_cost_continue=0 dream_outcome=dream_success dream_reward_sub1=* dream_reward_amount=*
            dreaming_riches dream_floor=* dream_cloud_choice=* dream_cost_continue=* dream_outcome=dream_fail dream_reward_sub1= dream_reward_sub2= dream_reward_amount=0
            ui_action ui_element=dream_continue action=pay_continue action_sub1=* origin_element=dream_event
            currency_use currency=hc amount_cur=* amount_item=1 action=dream_continue
            ui_action ui_element=dream_continue action=ads_continue action_sub1=0 origin_element=dream_event
            ui_action ui_element=dream_giveup action=click action_sub1= origin_element=dream_event
            ui_action ui_element=dream_wakeup action=click action_sub1=cancel origin_element=dream_event
            ui_action ui_element=dream_wakeup action=click action_sub1=confirm origin_element=dream_event
            """);
    }

    private void PlayBingo()
    {
        m_round.Press<BingoButton>();
        m_round.Press<PopupMiniEventBingo>(() => m_round.Device.Popups.IsPopupOpen<PopupBuyBingoBall>(), "Shell");
        m_round.Press<PopupBuyBingoBall>("Buy");
        m_round.Play(() => BingoLogic.TokenCount > 0, "shells");
        m_round.GoHome();
    }

    private void Dream()
    {
        m_round.Press<DreamButton>();
        m_round.Press<PopupDreamEvent>("Free");
        m_round.Press<PopupDreamEvent>(IsNightmare, "Cloud", "Pay");
        m_round.Press<PopupDreamEvent>(() => !IsNightmare(), "Video");
        m_round.Press<PopupDreamEvent>(() => m_round.Has<PopupDreamEvent>("Wake"), "Cloud");
        m_round.Press<PopupDreamEvent>("Wake");
        m_round.Press<PopupDreamEvent>("No");
        m_round.Press<PopupDreamEvent>("Wake");
        m_round.Press<PopupDreamEvent>("Yes");
        m_round.Press<PopupDreamEvent>("Pay");
        m_round.Press<PopupDreamEvent>(IsNightmare, "Cloud", "Pay");
        m_round.Press<PopupDreamEvent>(() => !IsNightmare(), "Continue");
        m_round.Press<PopupDreamEvent>(IsNightmare, "Cloud", "Pay");
        m_round.Press<PopupDreamEvent>("Give up");
        m_round.GoHome();

        bool IsNightmare() => m_round.Has<PopupDreamEvent>("Give up");
    }

    private void Hunt()
    {
        m_round.Press<TreasureHuntButton>();
        m_round.Give(ItemTypes.TreasureHuntDice, 50);
        m_round.Press<PopupTreasureHunt>(static () => Events.TreasureHuntLogic is { ChestEmpty: false, LapFinished: > 0 }, "Roll");
        m_round.GoHome();
    }

    private void Raid()
    {
        m_round.Press<RaidButton>();
        m_round.Press<PopupMiniEventRaid>("Shop");
        m_round.Press<PopupRaidShop>("Buy");
        m_round.Press<PopupRaidShopPurchase>("Buy");
        m_round.Press<PopupBuyRaidTokenWithGems>("Buy");
        m_round.Play(static () => Events.RaidLogic!.Info.raidShopItems[0].purchased > 0, "the bought thing");
        m_round.GoHome();
    }

    private void Dive()
    {
        m_round.Press<HatchlingDiveButton>();
        m_round.GoHome();
    }

    private void TakeMission()
    {
        var mission = Events.MicroMissionLogic!.GetCurrentMicroMissionInfo()!;
        m_round.Give(new Inventory.OperationUpdateMicroMissionProgress(mission.index, mission.value));
        m_round.Press<MicroMissionUI>();
        m_round.Play(() => Events.MicroMissionLogic!.GetCurrentMicroMissionInfo()?.index != mission.index, "the next mission");
        m_round.GoHome();
    }

    private void TakeFromPass()
    {
        m_round.Press<BattlePassButton>();
        m_round.GoHome();
        m_round.Press<BattlePassButton>();
        m_round.Press<PopupBattlePass>("Claim");
        m_round.GoHome();
    }

    private void BuildCastle()
    {
        m_round.Press<CollectEventButton>();
        m_round.GoHome();
    }
}
