using Plumora.Engine;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Who has found how much. It shows what was asked for last, with the points that the player has won since.</summary>
public sealed class PopupTreasureHuntLeaderboard : PopupBase
{
    private const float OwnHeight = 188;

    private LeaderboardList m_list = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntLeaderboard>(static popup =>
    {
        popup.m_hideStatusBar = true;
        popup.ComesFromBelow();
        var made = popup.Object.Sized(1060, 1600).At(0, -50);
        made.AddPanel();
        var head = made.AddBox("Head").FillTop(280, 50, 110);
        head.AddPicture("Podium", "leagues/podium").Sized(480, 232).At(0, -16);
        head.AddPicture("Map", "treasureHunt/map").Sized(180, 180).At(0, 84).Breathing();
        var back = made.AddPicture("Inset", "ui/panel_inner").Fill(44, 70, 44, 396).Object;
        popup.m_list = LeaderboardList.AddTo(back, "icons/star", OwnHeight);
        popup.m_list.Rect.Object.Fill(12, 14, 12, 14);
        made.AddTitle("TID_TREASUREHUNT_BOARD", 760);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public override void DebugOpen()
    {
        MadeUpEvents.Run(MadeUpHunt.Make());
        MiniEventManager.Instance!.TreasureHuntLogic!.Standings = MadeUpHunt.MakeBoard();
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_list.Clear();
        UpdateContent();
    }

    private void UpdateContent()
    {
        if (MiniEventManager.Instance?.TreasureHuntLogic is not { Standings: { } standings } logic)
            return;
        var league = new TreasureHuntLeagueModel(logic.LeaderboardID);
        league.Update(standings);
        m_list.Show(LeaderboardLine.List(league, FindChest), fromTop: true);

        string FindChest(int tier) => league.GetPrizeEntry(tier) is { numberOfPrices: > 0 } ? GameData.Instance!.GetSSLeagueRankData(tier).icon : "";
    }
}
