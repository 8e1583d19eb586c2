using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>A hunt has begun. It stays behind the island until that closes, and goes with it.</summary>
public sealed class PopupTreasureHuntIntro : PopupBase
{
    private SkeletonHatchlingGraphic m_hatchling = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHuntIntro>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 28);
        var stage = made.AddPicture("Shore", "ui/panel_inner", Color.FromHex("BFEFEA")).Sized(800, 520).Object;
        stage.Add<Clip>();
        stage.AddPicture("Island", "treasureHunt/island").At(0, -330).Sized(1000, 1098);
        stage.AddPicture("Map", "treasureHunt/map").At(-230, 96).Sized(230, 230).Breathing(0.04f, 1.3f);
        stage.AddPicture("Die", "icons/treasure_hunt_dice").At(-200, -130).Sized(150, 150).Breathing(0.05f, 0.9f);
        HuntChest.AddTo(stage, null).At(214, -70).Show(isEmpty: false);
        popup.m_hatchling = stage.AddBox("Hatchling").At(0, 10).Sized(280, 280).Add<SkeletonHatchlingGraphic>();
        stage.AddPicture("Frame", "ui/window_frame").Fill();
        made.AddText("Text", "TID_TREASUREHUNT_INTRO", 50, Kit.Brown).Sized(800, 130);
        made.AddTextButton("Play", "TID_TREASUREHUNT_GO", popup.OnClickPlay, width: 520).Breathing();
        made.AddTitle("TID_TREASUREHUNT_TITLE", 700);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void OnClickPlay()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupTreasureHunt>()?.Open();
    }

    protected override void OnFirstRun()
    {
        m_hatchling.SetWearer("ch1_h1_outfit6");
        m_hatchling.Cheer(audio: false);
    }
}
