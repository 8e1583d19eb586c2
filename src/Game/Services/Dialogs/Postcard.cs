using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>A greeting from the island, a new one each week, with its stamp. A tap puts it away.</summary>
public static class Postcard
{
    public const float Width = 900, Height = 620;

    private const int DaysOfEach = 7;
    private const float ArrivalSeconds = 0.45f;

    private static readonly string[] s_places = ["windmill", "pier", "market"];

    /// <summary>In the order of their weeks.</summary>
    public static IReadOnlyList<string> Stamps { get; } = [.. s_places.Select(static place => "promotion/stamp_" + place)];

    /// <summary>Goes by the day of the year, so all see the same one.</summary>
    public static int NumberAt(DateTime utc) => utc.DayOfYear % (s_places.Length * DaysOfEach) / DaysOfEach;

    /// <summary>Stands in the middle of its place, or at its upper edge where something below it has to stay free.</summary>
    public static void AddTo(SceneObject page, string placement, bool isAlone)
    {
        int number = NumberAt(page.World.Time.UtcNow);
        if (isAlone)
        {
            page.AddPicture("Veil", null, Kit.Veil.WithAlpha(0.55f)).Blocking().Object.Add<CoverWindow>();
            var away = page.AddButton("Away", null, () => Hatch.Services?.HideAds(placement));
            away.Get<Picture>()!.Color = Color.White.WithAlpha(0);
            away.Object.Add<CoverWindow>();
        }

        var card = page.AddButton("Card", null, () => Hatch.Services?.HideAds(placement)).Sized(Width, Height).Anchor(0.5f, isAlone ? 0.5f : 1).Pivot(0.5f, isAlone ? 0.5f : 1);
        card.Get<Picture>()!.Color = Color.White.WithAlpha(0);
        card.Content!.Object.AddPicture("Picture", "promotion/card_" + s_places[number]).Fill();
        var stamp = card.Content.Object.AddPicture("Stamp", Stamps[number]).Anchor(1, 1).At(-118, -112).Sized(150, 177);
        stamp.Object.Transform.LocalAngles = new Vector3(0, 0, -7);
        card.Content.Object.AddText("Greeting", "TID_POSTCARD_GREETING", 50, Color.White).Outlined(Kit.Brown).Anchor(0.5f, 0).At(0, 82).Sized(780, 70).BestFit = true;
        float scale = isAlone ? 1.12f : Math.Min(1, page.Rect.Size.X / Width);
        card.Object.Scaled(scale * 0.6f).ScaleTo(scale, ArrivalSeconds).SetEase(Ease.OutBack).SetRealTime();
    }
}
