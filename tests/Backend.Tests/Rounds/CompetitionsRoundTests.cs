using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Rounds;

public sealed class CompetitionsRoundTests : IDisposable
{
    /// <summary>Until the others are there.</summary>
    private static readonly TimeSpan s_queue = TimeSpan.FromSeconds(5);

    private readonly Round m_round = new("all");

    private static MiniEventManager Events => MiniEventManager.Instance!;

    public void Dispose() => m_round.Dispose();

    [Fact]
    public void Every_competition_tells_who_joins_plays_and_is_paid()
    {
        JoinRaceAndParty();
        JoinTeam();
        PlayLeague();
        EndAll();
        m_round.AssertTold("""
            social_micro_event_action sme_action=grand_prix_joined me_start_time=*
            color_party_action cp_id=* cp_action=color_party_joined
            ui_action ui_element=color_party_button action=click action_sub1=open_color_party origin_element=from_island_menus
            social_bingo_action sb_action=main_screen_open sb_global_league_id=* start_time=*
            social_bingo_action sb_action=like sb_global_league_id=* start_time=*
            social_bingo_action sb_action=send_gift sb_global_league_id=* start_time=*
            *_gain action=league_welcome
            ui_action ui_element=leaderboard action=open action_sub1= origin_element=from_league_button
            ui_action ui_element=league_info_button action=open action_sub1= origin_element=
            *_gain action=league_claim
            claim_bundle bundle_id=* bundle_source=GrandPrix
            *_gain action=grand_prix_after_ended
            social_micro_event_action sme_action=grand_prix_point_earned sme_action_value1=* me_start_time=*
            social_micro_event_action sme_action=grand_prix_finished sme_action_value1=* sme_action_value2=* sme_action_value3=* me_start_time=*
            claim_bundle bundle_id=* bundle_source=ColorParty
            *_gain action=color_party_after_ended
            claim_bundle bundle_id=* bundle_source=SocialBingoLeaderboard
            *_gain action=social_bingo_after_ended
            social_bingo_action sb_action=personal_milestone_reached sb_action_value=* sb_global_league_id=* start_time=*
            social_bingo_action sb_action=team_milestone_reached sb_action_value=* sb_global_league_id=* start_time=*
            claim_bundle bundle_id=* bundle_source=SuperStreakLeaderboard
            *_gain action=super_streak_leaderboard
            claim_bundle bundle_id=* bundle_source=TreasureHunt
            treasure_hunt_action th_id=* th_action=event_ended th_value=*
            *_gain action=treasure_hunt_after_ended
            claim_bundle bundle_id=* bundle_source=BattlePass
            *_gain action=battlepass_after_ended
            claim_bundle bundle_id=* bundle_source=MicroMission
            *_gain action=micromission_after_ended
            claim_bundle bundle_id=* bundle_source=CollectEvent
            *_gain action=collect_event_unclaimed
            ui_action ui_element=mailbox_button action=click action_sub1=claim origin_element=from_island_menus
            claim_bundle bundle_id=* bundle_source=TowerFortune
            """);
    }

    private void JoinRaceAndParty()
    {
        m_round.Press<GrandPrixButton>();
        m_round.Press<PopupStartGrandPrix>("Start");
        m_round.Play(static () => Events.MicroMissionLogic!.GrandPrixJoined, "the race");
        m_round.GoHome();
        m_round.Press<ColorPartyButton>();
        m_round.Press<PopupColorParty>("Start");
        m_round.Play(static () => Events.ColorPartyLogic!.CompetitionJoined, "the party");
        m_round.GoHome();
        m_round.Wait(s_queue);
        m_round.Give(new Inventory.OperationUpdateGrandPrixPoint(5), new Inventory.OperationUpdateColorPartyProgress(500));
    }

    private void JoinTeam()
    {
        m_round.Ask(static (client, done) => client.DebugChangeLeague("bingo?team=true&minutes=600", (error, _) => done(error)));
        m_round.Give(ItemTypes.BingoToken, 60);
        m_round.Press<BingoButton>();
        m_round.Press<PopupMiniEventBingo>(static () => Events.BingoLogic!.HasClaimedBingoOnce, "Shell");
        m_round.WaitFor<PopupSocialBingoFTUE>();
        m_round.GoHome();
        m_round.Wait(s_queue);
        m_round.Press<BingoButton>();
        m_round.Press<PopupMiniEventBingo>("Team");
        m_round.Press<PopupSocialBingo>("Like");
        m_round.Press<PopupSocialBingo>("Send");
        m_round.GoHome();
    }

    private void PlayLeague()
    {
        m_round.Win();
        m_round.Arrive("LeagueEvents");
        m_round.Press<LeagueButton>();
        m_round.Press<PopupLeague>("Info");
        m_round.WaitFor<PopupListOfLeagues>();
        m_round.GoHome();
        m_round.Ask(static (client, done) => client.DebugChangeLeague("league?end=true", (error, _) => done(error)));
        m_round.Arrive("LeagueEnd");
    }

    private void EndAll()
    {
        m_round.Win(sand: 100);
        var mission = Events.MicroMissionLogic!.GetCurrentMicroMissionInfo()!;
        m_round.Give(new Inventory.OperationUpdateMicroMissionProgress(mission.index, mission.value), new Inventory.OperationUpdateTreasureHuntPoint(100_000));
        m_round.Ask(static (client, done) => client.StartDream((error, _) => done(error)));
        Events.DreamLogic!.ContinueDream(0);
        m_round.Switch("all", "end");
        m_round.Wait(TimeSpan.FromMinutes(2));
        foreach (string end in (string[])["SandCastleEnd", "BattlePassEnd", "MicroEventEnd", "SuperStreakEnd", "SocialBingoEnd", "GrandPrixEnd", "ColorPartyEnd", "TreasureHuntEnd"])
            m_round.Arrive(end);
        m_round.Press<MailboxButton>();
    }
}
