using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class SeasonGachaBoxUI
{
    private SceneObject m_box = null!;
    private SceneObject m_buttonPlay = null!;
    private SceneObject m_countdown = null!;
    private Label m_countdownText = null!;
    private Picture m_giftboxImage = null!;
    private Picture m_bgImage = null!;

    public static Template Template { get; } = new("Season gift", static made =>
    {
        made.Sized(160, 190);
        var gift = made.Add<SeasonGachaBoxUI>();
        var button = made.AddButton("Box", "ui/button_round", gift.OnPressed).At(0, 14).Sized(150, 160);
        gift.m_box = button.Object;
        gift.m_bgImage = button.Get<Picture>()!;
        var face = button.Content!.Object;
        gift.m_giftboxImage = face.AddPicture("Gift", "seasons/gift_box").Sized(122, 122).At(0, 12);
        gift.m_buttonPlay = face.AddPicture("Film", "services/film").Anchor(0, 0).At(22, 34).Sized(70, 70).Breathing(0.08f, 0.6f).Object;
        gift.m_countdown = face.AddPicture("Countdown", "ui/counter").Anchor(0.5f, 0).At(0, 2).Sized(160, 54).Hidden().Object;
        gift.m_countdownText = gift.m_countdown.AddLabel("Text", "", 32, Kit.Cream).Fill(12, 4, 12, 2).Outlined(Kit.Brown);
        gift.m_countdownText.BestFit = true;
        gift.m_countdownText.Wrap = false;
    }, isRect: true);
}
