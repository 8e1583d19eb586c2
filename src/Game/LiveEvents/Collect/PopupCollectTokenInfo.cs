using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>Tells once what the sand on the pieces is for.</summary>
public sealed class PopupCollectTokenInfo : PopupBase
{
    private const string Host = "ch1_h3_marl";

    private SkeletonHatchlingGraphic m_hatchling = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupCollectTokenInfo>(static popup =>
    {
        var made = popup.Object.DressPopup(960, spacing: 28);
        popup.ComesFromBelow();
        var beach = made.AddPicture("Beach", "collect/beach").Sized(820, 560).Object;
        beach.AddPicture("Castle", "collect/castle_4").At(80, -20).Sized(600, 410);
        popup.m_hatchling = beach.AddBox("Host").At(-260, -110).Sized(270, 270).Add<SkeletonHatchlingGraphic>();
        made.AddText("Text", "TID_COLLECT_INFO_TEXT", 46, Kit.Brown).Sized(800, 170);
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnButtonAwesomePressed, width: 480);
        made.AddTitle("TID_COLLECT_TOKEN_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void OnButtonAwesomePressed() => Close(static () => { });

    protected override void OnFirstRun()
    {
        var host = IslandData.Instance!.GetHatchlingInfo(Host)!;
        m_hatchling.SetHatchling(host, host.outfits[0]);
        m_hatchling.DigDirectly(true, true);
    }
}
