using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupTreasureHuntEnded
{
    private const int InRow = 3;
    private const float CellWidth = 260;
    private const float CellHeight = 260;
    private const int RowsInSight = 2;

    /// <summary>A number may stand out of its place.</summary>
    private const float ViewWidth = 840;

    /// <summary>Three places for rewards.</summary>
    private static readonly Template s_rowOfRewards = new("Row", static made =>
    {
        made.Sized(InRow * CellWidth, CellHeight);
        for (int i = 0; i < InRow; i++)
            made.AddBox("Slot " + i).Sized(CellWidth, CellHeight).At((i - 1) * CellWidth, -CellHeight / 5);
    }, isRect: true);

    private SceneObject m_gridOfRewards = null!;
    private SceneObject m_rowOfRewards = null!;
    private Label m_rankText = null!;
    private SceneObject m_noRewardContainer = null!;
    private TutorialSpeechBubble m_speechBubble = null!;
    private Figure m_animatedCharacter = null!;
    private SceneObject m_btnGotItContainer = null!;
    private ScrollView m_rewardScrollView = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntEnded>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, spacing: 30);
        var stage = made.AddPicture("Shore", "ui/panel_inner", Color.FromHex("BFEFEA")).Sized(800, 250).Object;
        stage.Add<Clip>();
        stage.AddPicture("Island", "treasureHunt/island").At(0, -390).Sized(1000, 1098);
        stage.AddPicture("Map", "treasureHunt/map").At(-250, 0).Sized(190, 190).Breathing(0.04f, 1.3f);
        stage.AddPicture("Podium", "leagues/podium").At(90, -16).Sized(400, 194);
        stage.AddPicture("Frame", "ui/window_frame").Fill();
        popup.m_rankText = made.AddLabel("Place", "", 58, Kit.Brown).Sized(800, 80);
        popup.m_rankText.BestFit = true;
        popup.m_rewardScrollView = made.AddScroll("Rewards").Sized(ViewWidth, CellHeight);
        popup.m_gridOfRewards = popup.m_rewardScrollView.Content.Object;
        popup.m_gridOfRewards.Add(new LineLayout { IsColumn = true, FitHeight = true, Alignment = new Vector2(0.5f, 1) });
        popup.m_rowOfRewards = s_rowOfRewards.Make(popup.m_gridOfRewards);
        popup.m_noRewardContainer = made.AddBox("Nothing").Sized(800, 560).Hidden();
        popup.m_speechBubble = TutorialSpeechBubble.AddTo(popup.m_noRewardContainer, "Words", 760).Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, 0);
        var tail = popup.m_speechBubble.Object.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(60, 16);
        tail.Object.Add<LayoutElement>().Ignored = true;
        popup.m_animatedCharacter = popup.m_noRewardContainer.AddCharacter("bird", "pyrra", TutorialCharacterLayout.IdleAnimName).Anchor(0.5f, 0).At(0, 120).Scaled(2.6f);
        popup.m_btnGotItContainer = made.AddTextButton("Claim", "TID_BTN_CLAIM", popup.OnButtonClaim, width: 480).Breathing().Object;
        made.AddTitle("TID_TREASUREHUNT_TITLE", 700);
    });
}
