using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class SeasonGiftItem
{
    private Animator m_animator = null!;
    private Picture m_picture = null!;

    /// <summary>The animator shows what belongs to its state: the packed gift or the decoration, a line, and the button.</summary>
    public static Template Template { get; } = new("Gift", static made =>
    {
        made.Sized(SeasonQuestItem.Width, 150);
        var gift = made.Add<SeasonGiftItem>();
        made.AddPicture("Card", "ui/card", Color.FromHex("FFF0D6")).Fill();
        made.AddPicture("Packed", "seasons/gift_box").Anchor(0, 0.5f).At(106, 6).Sized(124, 124);
        var place = made.AddBox("Unpacked").Anchor(0, 0.5f).At(106, 4).Sized(128, 128);
        gift.m_picture = place.AddPicture("Picture").Fill();
        gift.m_picture.PreserveAspect = true;
        AddLine(made, "To win", "TID_SEASON_GIFT_TO_WIN", 40);
        AddLine(made, "To take", "TID_SEASON_GIFT_TO_TAKE", 330);
        AddLine(made, "Taken", "TID_SEASON_GIFT_TAKEN", 40);
        made.AddTextButton("Claim", "TID_REWARD_TAKE", gift.OnClaim, width: 280).Anchor(1, 0.5f).At(-170, 2).Sized(280, 120);
        gift.m_animator = made.Add<Animator>().Load("seasonGift");
    }, isRect: true);

    private static void AddLine(SceneObject made, string name, string textId, float right)
    {
        var line = made.AddText(name, textId, 44, Kit.Brown).Fill(194, 24, right, 20);
        line.Align = TextAlign.Left;
        line.BestFit = true;
    }
}
