using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class PopupLevelComplete
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLevelComplete>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, spacing: 26, top: 110);
        var stage = made.AddPicture("Stage", "ui/panel_inner").Sized(820, 470).Object;
        stage.Add<Clip>();
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFCF6B").WithAlpha(0.8f)).Sized(1150, 1150).At(0, 10).Object.Add(new Spin { DegreesPerSecond = -18 });
        stage.AddPicture("Glow", "ui/glow", Color.FromHex("FFF6D6")).Sized(760, 620);
        stage.AddPicture("Trophy", "icons/trophy").Sized(250, 250).At(0, 62).Breathing(0.05f, 0.8f);
        (string Skin, float X, string Cheer)[] birds = [("thudra", -280, "CHEER_1"), ("pyrra", -125, "CHEER_2"), ("glint", 125, "CHEER_3"), ("vexel", 280, "CHEER_1")];
        for (int i = 0; i < birds.Length; i++)
        {
            var bird = stage.AddCharacter("bird", birds[i].Skin, birds[i].Cheer).At(birds[i].X, -118).Scaled(1.9f);
            bird.IsFlipped = birds[i].X > 0;
            bird.TimeScale = 0.86f + i * 0.07f;
        }

        made.AddText("Text", "TID_LEVEL_COMPLETE_TEXT", 54, Kit.Brown).Sized(780, 60).GrowingDown();
        made.AddTextButton("Next", "TID_BUTTON_NEXT_LEVEL", popup.OnNext, "green", 560).Breathing();
        made.AddTextButton("Island", "TID_BUTTON_TO_ISLAND", popup.OnGoToDeco, "blue", 420).Scaled(0.86f);
        made.AddTitle("TID_TITLE_LEVEL_COMPLETE", 820);
    });
}
