using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public partial class SpecialOfferButton
{
    protected CountDownClock m_countDownClock = null!;
    private SceneObject m_Root = null!;
    private Picture m_icon = null!;
    private Picture m_iconBG = null!;
    private LayoutElement m_slotLayoutElement = null!;

    public static Template MakeTemplate(int index) => MakeTemplate("Offer " + index, () => new SpecialOfferButton { offerIndex = index });

    protected static Template MakeTemplate(string name, Func<SpecialOfferButton> make) => new(name, made =>
    {
        made.Sized(160, 186);
        var button = made.Add(make());
        button.m_slotLayoutElement = made.Add(new LayoutElement { Ignored = true });
        var face = made.AddButton("Root", null, button.OnPressed).Fill().Hidden();
        face.Get<Picture>()!.Opacity = 0;
        button.m_Root = face.Object;
        var content = face.Content!.Object;
        button.m_iconBG = content.AddPicture("Background", "shop/button_coral").Sized(150, 150).At(0, 16);
        button.m_icon = content.AddPicture("Icon", "icons/present").Sized(122, 122).At(0, 22);
        button.m_icon.PreserveAspect = true;
        var clock = content.AddPicture("Time", "ui/counter").Anchor(0.5f, 0).Sized(156, 54).At(0, 26).Object;
        var left = clock.AddLabel("Left", "", 34, Kit.Cream).Fill(12, 6, 12, 6).Outlined(Kit.Brown, 4);
        left.BestFit = true;
        left.Wrap = false;
        button.m_countDownClock = left.Object.Add(new CountDownClock { CountDownText = left });
    }, isRect: true);

    private void UpdateButtonSprites()
    {
        if (CurrentOffer is not { } offer)
            return;
        m_icon.Sprite = ShopSpriteMapping.GetOfferButtonIconSprite(offer.buttonIconType) ?? m_icon.Sprite;
        m_iconBG.Sprite = ShopSpriteMapping.GetOfferIconBackground(offer.buttonBackgroundType) ?? m_iconBG.Sprite;
    }
}
