using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public partial class PopupHatchlingOutfitChoice
{
    private const float PopupWidth = 1116, PopupHeight = 1552;
    private const float RowHeight = 450;
    private const float PresentHeight = 96;
    private const float StageOverOneRow = 810, OneRowOnPage = 352;

    private CollectionScreenHatchling m_collectionHatchling = null!;
    private SceneObject m_outfitContainer = null!;
    private Button m_closeButton = null!;
    private Button m_homeButton = null!;
    private SceneObject m_highlightSelector = null!;
    private UIFlyingObject m_flyingToken = null!;
    private Picture m_background = null!;
    private SceneObject m_loadingSpinner = null!;
    private SceneObject m_frameDeco = null!;
    private ParticleEffect m_puff = null!;
    private Label m_invitedText = null!;
    private Label m_presentText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupHatchlingOutfitChoice>(static popup => popup.Dress());

    protected void Dress()
    {
        this.ComesFromBelow();
        var made = Object.Sized(PopupWidth, PopupHeight);
        m_background = made.AddPicture("Cover", "album/cover").Fill().Blocking();
        made.AddPicture("Page", "album/page").Fill(26, 30, 26, 24);
        m_frameDeco = made.AddBox("Frame").Fill();
        m_frameDeco.AddPicture("Left tape", "album/tape_teal").Anchor(0, 1).At(66, -48).Scaled(1.2f).Transform.LocalAngle = 38;
        m_frameDeco.AddPicture("Right tape", "album/tape_coral").Anchor(1, 0).At(-70, 66).Scaled(1.2f).Transform.LocalAngle = 38;

        m_collectionHatchling = CollectionScreenHatchling.MakeStage(made);
        m_homeButton = m_collectionHatchling.Object.AddButton("Home", "ui/button_round", OnHomeButtonPressed).Anchor(0, 0.5f).At(96, -20).Sized(112, 118);
        m_homeButton.Content!.Object.AddPicture("Icon", "icons/home").Sized(66, 66).At(0, 4);
        m_puff = m_collectionHatchling.Object.AddBox("Puff").At(0, 16).Add(new ParticleEffect { PlaysAtOnce = false, IsKept = true }).Load("reward_puff");

        m_highlightSelector = made.AddPicture("Chosen", "album/selector").Sized(358, 472).Breathing(0.012f, 0.8f).Hidden().Object;
        m_outfitContainer = made.AddBox("Outfits").Anchor(0.5f, 0);

        var banner = made.AddPicture("Invited", "ui/title_ribbon").Anchor(0.5f, 1).Sized(860, 164).At(0, 14);
        m_invitedText = banner.Object.AddLabel("Text", "", 62).Fill(124, 50, 124, 16).Outlined(Color.FromHex("2B6A80"));
        m_invitedText.BestFit = true;
        m_invitedText.Wrap = false;

        m_presentText = made.AddText("Present", "TID_HATCHLING_FIRST_OUTFIT", 52, Kit.Brown).Anchor(0.5f, 0).At(0, 84 + RowHeight + PresentHeight / 2).Sized(980, 76);
        m_presentText.BestFit = true;
        m_presentText.Wrap = false;

        m_flyingToken = made.AddBox("Flying token").Add(new UIFlyingObject
        {
            m_template = new Template("Bonus", static token => token.AddPicture("Icon", "icons/outfit_bonus").Sized(110, 110), isRect: true),
            m_receivedAudio = "ui_opengift",
            m_spawnDelay = 0.05f,
        });
        m_flyingToken.m_sourceTransform = m_flyingToken.Rect;
        m_loadingSpinner = made.AddPicture("Loading", "ui/spinner").Sized(190, 190).Hidden().Object;
        m_loadingSpinner.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        m_closeButton = made.AddCloseButton(OnCloseButtonPressed).At(-52, -30);
    }

    /// <summary>One row of outfits needs less room. Where the album's page has to stay covered, the hatchling takes what is left.</summary>
    private void FitTo(int outfits)
    {
        bool isOneRow = outfits <= OutfitGrid.Columns, isLarge = isOneRow && m_model.mode == Mode.DetailViewOverlay;
        float sentence = m_model.mode == Mode.FirstTimeUnlock ? PresentHeight : 0;
        Rect.Size = new Vector2(PopupWidth, PopupHeight - (isOneRow && !isLarge ? RowHeight : 0) + sentence);
        m_outfitContainer.Rect.AnchoredPosition = new Vector2(0, isLarge ? OneRowOnPage : 56 + (isOneRow ? RowHeight / 2 : RowHeight));
        m_collectionHatchling.FillStage(isLarge ? StageOverOneRow : CollectionScreenHatchling.StageHeight);
    }
}
