using System.Collections;
using System.Text.Json;
using Plumora.Game.Competitions;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The race that runs beside the missions.</summary>
public sealed partial class MicroMissionLogic
{
    public bool IsSocial => Info.SME_isSocial;

    public SocialMissionType SocialMissionType => Info.SME_missionType;

    public bool GrandPrixAvailable => Info.SME_grandPrixAvailable;

    public bool GrandPrixJoined => Info.SME_grandPrixJoined;

    public string GrandPrixID => Info.SME_grandPrixID;

    public int GrandPrixScheduleIndex => Info.SME_grandPrixScheduleIndex;

    public bool CanSendGrandPrixPoint => IsSocial && GrandPrixJoined && (GrandPrixID.Length > 0 || Info.HasBoardBegun(Player.Now()));

    public void TakeJoinGift()
    {
        if (GrandPrixJoined)
            JoinGift.Take("Race", Info.SME_grandPrixEndTime);
    }

    public DateTime GetGrandPrixEndTime() => TimeOf(Info.SME_grandPrixEndTime);

    public static IEnumerator IE_ClaimRewardOnGrandPrixEnded() => BundleClaims.CoClaimAll(BundleSource.GrandPrix, "grand_prix_after_ended", static (bundle, gifts) =>
    {
        int rank = Read(bundle, "rank").GetInt32();
        long start = Read(bundle, "start").GetInt64();
        GameAnalytics.SocialMicroMissionAction("grand_prix_point_earned", Read(bundle, "point").GetInt32(), 0, 0, start);
        GameAnalytics.SocialMicroMissionAction("grand_prix_finished", rank, Read(bundle, "gp_start").GetInt64(), Read(bundle, "gp_end").GetInt64(), start);
        return PopupCompetitionReward.CoShow<PopupGrandPrixEnded>(popup => popup.UpdateModel(rank, gifts));
    });

    private static JsonElement Read(ItemBundle bundle, string name) => bundle.sourceData[name];
}
