using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>How one climbs from league to league.</summary>
public sealed class PopupLeaguesInfo : PopupBase
{
    private static readonly string[] s_badges = ["sand", "hill", "star"];

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeaguesInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, 36, top: 150);
        var way = made.AddPicture("Sky", "leagues/sky").Sized(800, 560).Object;
        for (int i = 0; i < s_badges.Length; i++)
            way.AddPicture("Badge", $"leagues/{s_badges[i]}").At((i - 1) * 232, (i - 1) * 118).Scaled(0.72f + i * 0.06f).Breathing(0.02f, 1 + i * 0.17f);
        way.AddPicture("Feather", "icons/campaign_token").At(-220, 130).Sized(130, 130).Transform.LocalAngle = 14;
        made.AddText("Description", "TID_LEAGUES_INFO", 54, Kit.Brown).Sized(800, 80).GrowingDown();
        made.AddTextButton("Awesome", "TID_BTN_GREAT", popup.OnCloseButtonPressed, width: 480).Breathing();
        made.AddTitle("TID_TITLE_LEAGUES", 720);
    });

    public override void OnOverlayTapped()
    {
    }
}
