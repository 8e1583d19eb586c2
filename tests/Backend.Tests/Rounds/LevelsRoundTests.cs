using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Rounds;

public sealed class LevelsRoundTests : IDisposable
{
    private readonly Round m_round = new("Streak,Bingo,SuperStreak,MicroMission");

    private static LevelManager Level => LevelManager.Instance!;

    public void Dispose() => m_round.Dispose();

    [Fact]
    public void A_level_tells_how_it_was_begun_played_lost_left_and_won()
    {
        m_round.Give(ItemTypes.HardCoin, 5000);
        m_round.Press<PlayNextLevelButton>();
        PlayAndLose();
        BeginAgainAndLeave();
        // The screens of both events cover the button, which knows them all the same.
        m_round.Press<StreakButton>();
        Win<PopupMiniEventStreak>();
        m_round.Press<BingoButton>();
        Win<PopupMiniEventBingo>();
        m_round.AssertTold("""
            item_use amount_item=1 action=item_use action_sub1=boost_prelevel action_sub2=boost_1
            tutorial_step_start tutorial_step=no_tutorial tutorial_version=5 level_number=61
            level_start level_name=c_warmfeet
            boost_use level_name=c_warmfeet level_tag=* level_pack=0 level_version=* boost_id=BoosterHammer moves_left=19 target_tile_contents=* coordinates=3,3
            shop_open origin_element=level_end shop_type=more_moves_ad
            shop_open origin_element=level_end shop_type=more_moves_hc
            currency_use currency=hc amount_cur=* amount_item=1 action=level_movesplus5 action_sub1=level_boost action_sub2=level_movesplus5
            attribution_info event=UseMoreMoves
            level_summary level_max=61 game_mode=saga level_name=c_warmfeet level_pack=0 origin_screen=map exit_screen=failed moves_limit=20 moves_modified=5 moves_used=1 boost_1_used=1 boost_5_used=1 movesplus5_used=1 movesplusbuy_used=1 movesplusads_used=0 playout=* level_version=*
            level_summary origin_screen=map exit_screen=failed tokens_collected=0 bingo_active=True streak_type=3 streak_count=* level_startscreen=-1 hasBonusFirstTryRunning=False super_streak_count=* milestones_completed=* micro_mission_current=1 micro_mission_boost=0
            level_summary level_name=c_warmfeet origin_screen=failed_retry exit_screen=pause_map
            attribution_info event=LevelFailed
            currency_gain level_max=61 currency=sc amount_cur=* action=level_complete level_name=c_warmfeet
            level_summary level_max=61 origin_screen=streak exit_screen=completed
            level_summary level_max=62 origin_screen=bingo exit_screen=completed
            fb_mobile_level_achieved level_index=60 level_type=saga
            """);
    }

    /// <summary>Each way of playing says where on its road the player stands.</summary>
    [Fact]
    public void Levels_of_events_tell_which_road_they_belong_to()
    {
        m_round.Switch("RaidEvent,Dive", "on");
        m_round.Press<RaidButton>();
        m_round.Press<ButtonPlayLevelRaid>();
        WinAndComeBack();
        m_round.GoHome();
        m_round.Press<HatchlingDiveButton>();
        m_round.Press<ButtonPlayLevelHatchlingDive>();
        WinAndComeBack();
        m_round.AssertTold("""
            level_summary game_mode=raid quest_level_index=-1 exit_screen=completed raid_id=* raid_level_index=1 raid_bonus_level_index=0 raid_token_collected=*
            level_summary game_mode=hatchling_dive quest_level_index=-1 exit_screen=completed dive_level_attempts=*
            """);
    }

    private void WinAndComeBack()
    {
        Begin();
        m_round.Device.Popups.DebugPanel!.CheatCompleteLevel();
        m_round.GoOn(static () => IslandMenus.Instance != null);
    }

    private void PlayAndLose()
    {
        m_round.Press<PopupLevelInfo>("Button");
        Begin();
        Move();
        Assert.True(m_round.Device.WaitForInput());
        m_round.Device.Drag(m_round.Device.World.Scenes.FindComponent<HammerButton>()!, 3, 3);
        m_round.Play(static () => Level.NumberOfHammersUsed > 0, "the hammer's blow");
        m_round.Play(() => m_round.Device.FinishTurn(), "the end of the turn");
        Lose();
        m_round.Press<PopupOutOfTurns>("Buy");
        m_round.Play(static () => Level.IsPlayerMoveState, "more moves");
        Lose();
        m_round.Press<PopupOutOfTurns>(() => m_round.Device.Get<PopupLevelInfo>().IsOpened, "Give up", "Close");
    }

    private void BeginAgainAndLeave()
    {
        Begin();
        Move();
        m_round.Device.PressBack();
        m_round.Press<PopupLevelPaused>("Quit");
        m_round.Press<PopupOutOfTurns>("Give up");
        m_round.Press<PopupLevelInfo>("Close");
        m_round.Play(static () => IslandMenus.Instance != null, "the island");
    }

    private void Win<T>() where T : PopupBase
    {
        m_round.WaitFor<T>();
        IslandMenus.Instance!.PlayButton.OnPlay();
        WinAndComeBack();
    }

    private void Begin()
    {
        m_round.Press<PopupLevelInfo>("Play");
        m_round.Play(static () => LevelManager.Instance != null, "the level");
        m_round.Play(() => m_round.Device.WaitForInput(), "the first move");
    }

    private void Move()
    {
        var move = Level.m_gameLogic!.Suggestion!;
        m_round.Device.Swipe(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX - move.SwitchFirstX, move.SwitchSecondY - move.SwitchFirstY);
        m_round.Play(() => m_round.Device.FinishTurn(), "the end of the turn");
    }

    private void Lose() => m_round.Device.Popups.DebugPanel!.CheatFailLevel();
}
