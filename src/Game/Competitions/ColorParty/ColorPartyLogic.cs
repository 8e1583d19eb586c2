using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A party at which every bird counts. The server finds the guests.</summary>
public sealed class ColorPartyLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.ColorParty;

    public override void MakeUp() => MadeUpParty.Run();

    /// <summary>As they were when somebody looked last.</summary>
    public ColorPartyInfo? Standings { get; set; }

    public bool CanSendColorPartyPoint => CompetitionJoined && (CompetitionID.Length > 0 || Info.HasBoardBegun(Player.Now()));

    public int PointPerBird => Info.CP_pointPerBird;

    public bool CompetitionJoined => Info.CP_competitionJoined;

    public string CompetitionID => Info.CP_competitionID;

    public long StartTime => Info.startTime;

    public int CompetitionDuration => Info.CP_competitionDuration;

    public static IEnumerator IE_ClaimRewardOnColorPartyEnded() => BundleClaims.CoClaimAll(
        BundleSource.ColorParty, "color_party_after_ended", static (bundle, gifts) =>
            PopupCompetitionReward.CoShow<PopupColorPartyEnded>(popup => popup.UpdateModel(bundle.sourceData["rank"].GetInt32(), gifts)));

    /// <summary>The answer that tells of it is still being worked in.</summary>
    public override void Restore() => World.Current.Post(TakeJoinGift);

    public void TakeJoinGift()
    {
        if (CompetitionJoined)
            JoinGift.Take("Party", Info.endTime);
    }

    public void SendColorPartyPointCollectedOperation(int points) => Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateColorPartyProgress(points));

    public void UpdateColorPartyPoint(int points)
    {
        Info.boardPoints += points;
        // An answer leaves the standings as they are, so repeated points are still in them.
        if (!Player.IsRepeating && Standings?.players.ElementAtOrDefault(Standings.myIndex) is { } own)
            own.score += points;
    }

    public ValidationResult Validate(params object[] dependencies) => new();
}
