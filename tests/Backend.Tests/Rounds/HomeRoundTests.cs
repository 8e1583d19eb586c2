using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Rounds;

public sealed class HomeRoundTests : IDisposable
{
    private Round m_round = null!;

    public void Dispose() => m_round.Dispose();

    [Fact]
    public void Hatchlings_their_outfits_and_the_rooms_are_told()
    {
        m_round = new Round();
        foreach (var type in (ItemTypes[])[ItemTypes.CraftingToken, ItemTypes.CraftingEventToken, ItemTypes.HardCoin])
            m_round.Give(type, 5000);
        Look();
        Dress();
        Walk();
        m_round.AssertTold("""
            ui_action ui_element=hatchling_collection action=open action_sub1= origin_element=from_island_menus
            ui_action ui_element=collection_seasonal action=switch_tab action_sub1=season origin_element=from_hatchling_collection
            ui_action ui_element=collection_main action=switch_tab action_sub1=normal origin_element=from_hatchling_collection
            ui_action ui_element=navigation action=navigate_right action_sub1=collection_main origin_element=from_hatchling_collection
            ui_action ui_element=navigation action=navigate_left action_sub1=collection_main origin_element=from_hatchling_collection
            ui_action ui_element=navigation action=navigate_jump action_sub1=collection_main origin_element=from_hatchling_collection
            ui_action ui_element=hatchling_view action=open action_sub1= origin_element=from_hatchling_collection
            currency_gain currency=gachatoken1 amount_cur=1 action=gift_hatchling
            item_gain amount_item=1 action=reward_collection action_sub1=hatchling action_sub2=ch1_h1_pip
            ui_action ui_element=hatchling_view action=open action_sub1= origin_element=hatchling_invite
            currency_use currency=hc amount_cur=* amount_item=* action=currency_conversion action_sub1=outfit_craft
            currency_gain currency=sc amount_cur=* action=currency_conversion action_sub1=outfit_craft
            currency_use currency=cc amount_cur=* amount_item=1 action=unlock_outfit action_sub1=unlock_outfit action_sub2=ch1_h1_*
            currency_use currency=ecc amount_cur=* amount_item=1 action=unlock_outfit action_sub1=unlock_outfit action_sub2=ch1_h1_*
            currency_use currency=sc amount_cur=* amount_item=1 action=unlock_outfit action_sub1=unlock_outfit action_sub2=ch1_h1_*
            item_gain amount_item=1 action=purchase action_sub1=outfit action_sub2=ch1_h1_*
            currency_use currency=cc amount_cur=* amount_item=1 action=levelup_outfit action_sub1=levelup_outfit action_sub2=ch1_h1_*
            item_gain amount_item=1 action=level_up action_sub1=outfit action_sub2=ch1_h1_*
            map_start map_name=1
            map_summary map_name=1 time_spent=* deco_interactions=0 hatchling_interactions=* hatchling_unlocks=1 waypoint_placements=0 outfit_unlocks=0 outfit_changes=*
            ui_action ui_element=map_navigation action=change_room action_sub1=to_next_room origin_element=from_island_menus
            ui_action ui_element=map_navigation action=change_room action_sub1=to_previous_room origin_element=from_island_menus
            """);
    }

    [Fact]
    public void The_second_room_ends_the_first_lessons()
    {
        m_round = new Round(levelsWon: 10);
        FillFirstRoom();
        m_round.PressAtHome("Right");
        m_round.Play(static () => GameManager.Instance!.RoomIndex == 1 && IslandMenus.Instance is { Transitioning: false }, "the second room");
        m_round.GoHome();
        m_round.AssertTold("""
            tutorial_step_start tutorial_step=d5_1 tutorial_version=5 level_number=11
            attribution_info event=TutorialPassed
            """);
    }

    [Fact]
    public void Questions_and_their_answers_are_told()
    {
        m_round = new Round();
        m_round.PressAtHome("Settings");
        m_round.Press<PopupSettings>("Credits");
        m_round.WaitFor<PopupCredits>();
        m_round.Device.PressBack();
        m_round.GoHome();
        m_round.Device.Get<PopupRatingPrompt>().Open(null);
        m_round.Press<PopupRatingPrompt>("No");
        m_round.Device.Get<PopupAgeInput>().DebugOpen();
        m_round.WaitFor<PopupAgeInput>();
        m_round.Device.PressBack();
        m_round.GoHome();
        m_round.AssertTold("""
            credits_viewed level_max=61
            app_rate app_rate_response=later shown_times=1
            age_check_shown popup_version=1
            age_check_closed popup_version=1
            """);
    }

    private void Look()
    {
        m_round.PressAtHome("Collection");
        foreach (string button in (string[])["Seasons", "Island", "Next", "Previous"])
            m_round.Press<PopupHatchlingCollection>(button);
        m_round.Press<PopupHatchlingCollection>("Dot", 2);
        m_round.GoHome();
    }

    private void Dress()
    {
        m_round.PressAtHome("Collection");
        m_round.Press<PopupHatchlingCollection>("Hatchling(Clone)");
        m_round.Press<PopupHatchlingOutfitChoiceInvitation>("Free");
        m_round.SetCoins(0);
        m_round.PressAtHome("Collection");
        m_round.Press<PopupHatchlingCollection>("Hatchling(Clone)");
        m_round.Press<PopupHatchlingOutfitChoice>("Craft");
        m_round.Press<PopupBuyCoinsWithGems>("Yes");
        m_round.SetCoins(100_000);
        m_round.Press<PopupHatchlingOutfitChoice>("Craft");
        m_round.Press<PopupHatchlingOutfitChoice>("Level up");
        m_round.Press<PopupOutfitUpgradeConfirmation>("Ok");
        m_round.GoHome();
    }

    private void Walk()
    {
        FillFirstRoom();
        m_round.PressAtHome("Right");
        m_round.PressAtHome("Left");
    }

    /// <summary>Whoever has everybody of a room may go on to the next.</summary>
    private void FillFirstRoom()
    {
        foreach (var entry in GameConfig.GetRoomConfig(0)!.roomHatchlings!.Where(entry => m_round.Device.Inventory.GetHatchlingItem(entry.hatchling) == null))
        {
            string outfit = IslandData.Instance!.GetHatchlingInfo(entry.hatchling)!.outfits[0].outfitId;
            m_round.Give(
                new Inventory.OperationAddHatchling(entry.hatchling!, null, isNew: false),
                new Inventory.OperationBuy(Inventory.NewOutfitItem(outfit), 0, 1, ItemTypes.BirdCoin));
        }

        IslandMenus.Instance!.Navigation.UpdateNavButtons();
    }
}
