using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>The first thing on the screen: the game's name on the shore, and a way into each of the common popups.</summary>
public static class StartScene
{
    public const string Name = "Start";

    private static readonly string[] s_pieces =
        ["shell", "plum", "leaf", "starfruit", "berry", "orange", "blossom", "pebble"];

    public static void Build()
    {
        GameManagers.Spawn();
        var canvas = Canvas.Make("Start");
        canvas.AddShore();
        canvas.Add(new WrappedMusicSource { m_audioEvent = "mus_island" });
        canvas.Add(new WrappedAmbienceSource { m_ambience = "amb_beach_waves" });
        AddName(canvas);
        AddBirds(canvas);

        var buttons = canvas.AddColumn("Buttons", spacing: 34).At(0, -60).Sized(700, 800).Object;
        buttons.AddTextButton("News", "TID_TITLE_WHATS_NEW", () => Popup<PopupWhatsNew>().Open(), width: 620).Breathing(0.02f);
        buttons.AddTextButton("Question", "TID_TITLE_QUIT_GAME", () => Popup<PopupAcceptDialog>().Open(null, null), "blue", 620);
        buttons.AddTextButton("Wait", "TID_PLEASE_WAIT", () => Popup<PopupWait>().Open(true, true, 2.5f, null), "blue", 620);
        buttons.AddTextButton("Error", "TID_TITLE_NETWORK_ERROR", () => Popup<PopupGenericError>().DebugOpen(), "blue", 620);

        var language = canvas.AddButton("Language", "ui/button_round_orange", () => Localizer.Instance?.NextLocale())
            .Anchor(1, 0).Pivot(1, 0).At(-36, 40).Scaled(1.15f);
        language.Content!.Object.AddPicture("Icon", "icons/map").At(0, 7).Sized(76, 76);
        foreach (var button in canvas.GetAllBelow<Button>(includeHidden: true))
            button.Clicked += Sounds.ButtonPress;
    }

    /// <summary>They cheer when they are tapped.</summary>
    private static void AddBirds(SceneObject canvas)
    {
        (string Skin, float X, float Y, float Scale, string Cheer)[] birds =
        [
            ("pyrra", -400, -740, 1.8f, "CHEER_1"),
            ("vexel", 330, -745, 1.8f, "CHEER_3"),
            ("hulvar", 30, -745, 1.25f, "CHEER_2"),
            ("glint", -205, -800, 1.9f, "CHEER_2"),
            ("thudra", 205, -830, 1.8f, "CHEER_1"),
        ];
        for (int i = 0; i < birds.Length; i++)
        {
            var (skin, x, y, scale, cheer) = birds[i];
            var bird = canvas.AddCharacter("bird", skin).At(x, y).Scaled(scale);
            bird.TimeScale = 0.9f + i * 0.06f;
            bird.IsFlipped = x > 100;
            bird.Object.AddBox("Touch").Sized(100, 110).Add<TouchBlocker>().Tapped += () =>
            {
                bird.SetAnimation(0, cheer, false);
                bird.AddAnimation(0, "IDLE", true);
                AudioWrapper.Instance.PostEvent("hero_cheer", bird.Object);
            };
        }
    }

    private static void AddName(SceneObject canvas)
    {
        var name = canvas.AddBox("Name").Anchor(0.5f, 1).At(0, -440).Sized(1000, 300);
        for (int i = 0; i < s_pieces.Length; i++)
        {
            float across = i - (s_pieces.Length - 1) / 2f;
            var piece = name.AddPicture(s_pieces[i], "pieces/" + s_pieces[i]).At(across * 122, 214 - across * across * 9).Turned(-across * 5);
            piece.Object.Add(new Sway { Way = new System.Numerics.Vector2(0, 12), Degrees = 5, Seconds = 2.4f, Phase = i * 0.11f });
        }

        name.AddLabel("Text", "Plumora", 230, Kit.Cream).Sized(1100, 300).Outlined(Color.FromHex("7A3FB0"), 14);
    }

    private static T Popup<T>() where T : PopupBase => PopupManager.Instance!.GetPopup<T>()!;
}
