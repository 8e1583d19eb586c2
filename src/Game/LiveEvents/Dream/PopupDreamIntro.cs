using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>Somebody is tired, and a free dream waits.</summary>
public sealed class PopupDreamIntro : PopupBase
{
    private SkeletonHatchlingGraphic m_hatchling = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupDreamIntro>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 28);
        var stage = made.AddPicture("Night", "ui/panel_inner", Color.FromHex("6B80C4")).Sized(800, 560).Object;
        stage.AddPicture("Moon", "dream/moon").At(270, 170).Sized(150, 150);
        stage.AddPicture("Bed", "dream/cloud_2").At(0, -130).Sized(560, 400);
        popup.m_hatchling = stage.AddBox("Host").At(0, 20).Sized(340, 340).Add<SkeletonHatchlingGraphic>();
        made.AddText("Text", "TID_DREAM_INVITATION", 48, Kit.Brown).Sized(800, 130);
        made.AddTextButton("Start", "TID_DREAM_START", popup.OnLetsDreamPressed, width: 520).Breathing();
        made.AddTitle("TID_DREAM_SWEET", 680);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void OnLetsDreamPressed()
    {
        Sounds.ButtonPress();
        Close(static () => DreamButton.StartDream());
    }

    protected override void OnFirstRun()
    {
        var data = IslandData.Instance!;
        m_hatchling.SetHatchling(data.GetHatchlingInfoByOutfitId(PopupDreamEvent.HostOutfit) ?? data.GetHatchlingInfo(0), PopupDreamEvent.HostOutfit);
        m_hatchling.SetAnimation(0, "SLEEP_IDLE_CUTER", true);
    }
}
