using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>Invites to the party.</summary>
public sealed class PopupColorParty : PopupJoinCompetition
{
    internal const string Reason = "UpdateColorPartyQueueStatus";

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorParty>(static popup => popup.Dress("TID_CP_TITLE", "colorParty/party", "TID_CP_INTRO", "TID_CP_START", AddBirds));

    protected override string QueueReason => Reason;

    protected override bool CanJoin => Logic is { CompetitionJoined: false };

    protected override bool IsJoined => Logic is { CompetitionJoined: true };

    private static ColorPartyLogic? Logic => MiniEventManager.Instance is { IsColorPartyRunning: true, ColorPartyLogic: { } logic } ? logic : null;

    public override void DebugOpen()
    {
        MadeUpParty.Run();
        Open();
    }

    private static void AddBirds(SceneObject picture)
    {
        string[] birds = ["pyrra", "thudra", "vexel", "glint"];
        for (int i = 0; i < birds.Length; i++)
            picture.AddCharacter("bird", birds[i], i % 2 == 0 ? "CHEER_1" : "CHEER_2").At((i - 1.5f) * 190, -70 - i % 2 * 50).Scaled(1.55f);
    }

    protected override void SendJoin(Action<GameRequestError, PlayerStatusResponse?> handler) => GameClient.Instance?.JoinColorParty(handler);

    protected override void TakeGift() => Logic?.TakeJoinGift();

    protected override PopupCompetitionReward? FindGift() => PopupManager.Instance!.GetPopup<PopupColorPartyJoinedReward>();

    protected override PopupQueueWait? FindQueue() => PopupManager.Instance!.GetPopup<PopupColorPartyQueueWait>();

    protected override void NoteJoined() => GameAnalytics.ColorPartyAction("color_party_joined", Logic?.StartTime ?? 0);

    protected override void OnQueueSeen() => EventManager.SendSimpleEvent(Events.ColorPartyJoined);
}
