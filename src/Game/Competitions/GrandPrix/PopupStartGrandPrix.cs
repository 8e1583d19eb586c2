using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A race begins: five carts, and whoever wins levels goes ahead.</summary>
public sealed class PopupStartGrandPrix : PopupJoinCompetition
{
    internal const string Reason = "UpdateGrandPrixQueueStatus";

    private GenericTimer m_timer = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupStartGrandPrix>(static popup => popup.Dress(
        "TID_SME_GP_TITLE", "grandPrix/start", "TID_SME_GP_INTRO", "TID_SME_GP_START", AddCarts, made => popup.m_timer = PopupGrandPrix.AddTimer(made)));

    protected override string QueueReason => Reason;

    protected override bool CanJoin => Logic is { GrandPrixJoined: false } logic && logic.GetGrandPrixEndTime() > GameProgress.Instance!.ServerUtcNow;

    protected override bool IsJoined => Logic is { GrandPrixJoined: true };

    private static MicroMissionLogic? Logic => MiniEventManager.Instance is { IsMicroMissionRunning: true, MicroMissionLogic: { } logic } ? logic : null;

    public override void DebugOpen()
    {
        MadeUpRace.Run();
        Open();
    }

    /// <summary>They wait at the start, and so does whoever lets them go.</summary>
    private static void AddCarts(SceneObject picture)
    {
        picture.AddCharacter("bird", "glint", "CHEER_1").At(-77, -66).Scaled(1.15f);
        for (int i = 0; i < 5; i++)
            picture.AddPicture("Cart", $"grandPrix/cart_{i + 1}").At((i - 2) * 153, -112).Sized(146, 169).Breathing(0.04f, 0.5f + i * 0.07f);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        if (Logic is { } logic)
            m_timer.CountTo(logic.GetGrandPrixEndTime());
    }

    protected override void SendJoin(Action<GameRequestError, PlayerStatusResponse?> handler) => GameClient.Instance?.JoinGrandPrix(handler);

    protected override void TakeGift() => Logic?.TakeJoinGift();

    protected override PopupCompetitionReward? FindGift() => PopupManager.Instance!.GetPopup<PopupGrandPrixStartedReward>();

    protected override PopupQueueWait? FindQueue() => PopupManager.Instance!.GetPopup<PopupGrandPrixQueueWait>();

    protected override void NoteJoined() => GameAnalytics.SocialMicroMissionAction("grand_prix_joined", 0, 0, 0, Logic?.StartTime ?? 0);
}
