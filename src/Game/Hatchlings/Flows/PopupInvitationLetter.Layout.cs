using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupInvitationLetter
{
    private readonly string m_audioEventOnLetterTapped = "ui_hatchling_invite";
    private readonly string m_audioEventOnLetterOpen = "ui_opengift";

    private SkeletonHatchlingGraphic m_bird = null!;
    private Label m_invitationText = null!;
    private SceneObject m_areaPreviewParent = null!;

    public static new PopupTemplate Template { get; } = PopupTemplate.Of<PopupInvitationLetter>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.Sized(1060, 1300);
        made.AddPicture("Light", "ui/glow", Color.FromHex("FFE3A0")).Sized(1500, 1500);
        made.AddPicture("Back", "album/letter_back").Scaled(1.3f).At(0, -60);
        popup.AddPaper(made);
        made.AddPicture("Front", "album/letter_front").Scaled(1.3f).At(0, -60);
        made.AddPicture("Flap", "album/letter_flap").Pivot(0.5f, 1).Scaled(1.3f).At(0, 236);
        made.AddPicture("Seal", "album/letter_seal").Scaled(1.5f).At(0, -130).Breathing(0.06f, 0.7f);
        made.Add<Animator>().Load("letter");
    });

    private void AddPaper(SceneObject made)
    {
        var paper = made.AddPicture("Paper", "album/letter_paper").Sized(920, 1240).Blocking().Object;
        var picture = paper.AddPicture("Picture", "album/photo").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -60).Sized(800, 560);
        m_areaPreviewParent = picture.Object.AddBox("Area").Fill(20, 26, 20, 20);
        picture.Object.AddPicture("Tape", "album/tape_coral").Anchor(0.5f, 1).At(0, -2).Scaled(1.4f).Transform.LocalAngle = -3;
        m_bird = paper.AddBox("Bird").Anchor(0, 0).Pivot(0.5f, 0).At(190, 250).Sized(330, 320).Add<SkeletonHatchlingGraphic>();
        m_invitationText = paper.AddLabel("Text", "", 58, Kit.Brown).Anchor(1, 0).Pivot(1, 0).At(-60, 270).Sized(490, 300);
        m_invitationText.BestFit = true;
        paper.AddTextButton("Join", "TID_BTN_LETTER_JOIN", OnJoinTapped, "green", 520).Anchor(0.5f, 0).At(0, 140).Breathing();
    }
}
