using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>A page of news or of other games. It lies on whatever screen has made room for it, until that screen hides it.</summary>
public sealed class PromotionPage : Component
{
    public static void Show(Advert advert)
    {
        Hide(advert.Placement);
        var area = advert.Area ?? new System.Drawing.RectangleF(0, 0, 1, 1);
        var page = PopupManager.Instance!.PopupRoot.AddBox(NameOf(advert.Placement)).Span(area.Left, 1 - area.Bottom, area.Right, 1 - area.Top);
        page.Add<PromotionPage>();
        if (advert.Placement is HatchServices.PlacementPortfolioPromo or HatchServices.PlacementPauseMenuPromo)
        {
            Postcard.AddTo(page, advert.Placement, isAlone: advert.Placement == HatchServices.PlacementPortfolioPromo);
            return;
        }

        page.AddPicture("Back", "ui/panel_inner").Fill().Blocking();
        page.AddLitPicture("backgrounds/lighthouse", 300).Rect.Object.Parent!.Anchor(0.5f, 0.62f);
        var text = page.AddText("Text", "TID_PROMOTION_TEXT", 46, Kit.Brown).Span(0, 0.12f, 1, 0.4f, 50, 0, 50);
        text.BestFit = true;
    }

    public static void Hide(string placement) => PopupManager.Instance?.PopupRoot.FindDeep(NameOf(placement))?.Remove();

    private static string NameOf(string placement) => "Promotion " + placement;
}
