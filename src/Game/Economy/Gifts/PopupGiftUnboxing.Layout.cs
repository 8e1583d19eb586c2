using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public partial class PopupGiftUnboxing
{
    private readonly string m_audioEventOnOpenGift = "ui_opengift";

    private readonly Template m_giftItemTemplate = new("Gift", static made =>
    {
        made.Sized(0, 0);
        var item = made.Add<GiftboxGiftItem>();
        item.m_giftItemGraphicsRoot = made.AddBox("Graphics").Sized(300, 300).At(0, -150);
        item.m_giftItemGraphicsRoot.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9A8")).Sized(440, 440).Object.Add(new Spin { DegreesPerSecond = -18 });
        item.m_giftItemIcon = item.m_giftItemGraphicsRoot.AddPicture("Icon").Fill();
        item.m_giftItemIcon.PreserveAspect = true;
        item.m_giftItemTextLabel = made.AddLabel("Name", "", 56, Kit.Cream).Sized(330, 140).Outlined(Kit.Brown, 8);
        item.m_giftItemTextLabel.BestFit = true;
    }, isRect: true);

    private UIRect? m_giftsPanel;
    private Button? m_claimButton;

    /// <summary>Of a box that a hatchling of the island opens.</summary>
    private Cutscene? m_currentCutscene;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGiftUnboxing>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.Sized(1100, 1600);
        made.AddPicture("Light", "ui/glow", Color.FromHex("FFE3A0")).Sized(1500, 1500).At(0, -160);
        popup.m_currentCutscene = made.AddBox("Unwrapping").Sized(0, 0).At(0, -400).Add<Cutscene>();
        var box = popup.m_currentCutscene.Object.AddBox("GiftBox").Sized(0, 0);
        box.AddPicture("Box", "gifts/box").Pivot(0.5f, 0).At(0, -150);
        box.AddPicture("Lid", "gifts/lid").Pivot(0.5f, 0).At(0, 88);
        popup.m_giftsPanel = made.AddBox("Gifts").Sized(1000, 620).At(0, 400).Rect;
        popup.m_claimButton = made.AddTextButton("Claim", "TID_REWARD_TAKE", popup.Close, width: 520).Anchor(0.5f, 0).At(0, 90);
        made.Add<Animator>().Load("giftBox");
    });
}
