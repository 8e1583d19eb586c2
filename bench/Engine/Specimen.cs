using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>One of everything that can be drawn, to be looked at.</summary>
internal static class Specimen
{
    private static readonly string[] s_greetings =
    [
        "Welcome to the island!", "Bienvenue sur l'île !", "Benvenuto sull'isola!", "Willkommen auf der Insel! äöüß",
        "¡Bienvenido a la isla!", "Bem-vindo à ilha! ção", "欢迎来到小岛！", "歡迎來到小島！", "島へようこそ！", "섬에 오신 것을 환영합니다!",
        "Добро пожаловать на остров!", "Adaya hoş geldin! ığİŞ", "Witaj na wyspie! ąęłżźćńśó", "Selamat datang di pulau!", "Welkom op het eiland!",
    ];

    public static void Build()
    {
        var canvas = Canvas.Make("Canvas");

        var panel = AddPicture(canvas, "ui/panel", new Vector2(0, 250), new Vector2(1060, 1240));
        for (int i = 0; i < s_greetings.Length; i++)
        {
            var line = AddLabel(panel, s_greetings[i], new Vector2(0, 540 - i * 72), new Vector2(960, 70), 30 + i * 2);
            line.Color = Color.FromHex("5A3A28");
            line.BestFit = true;
        }

        var title = AddLabel(canvas, "Level <color=#FFD23F>27</color>", new Vector2(0, 900), new Vector2(900, 160), 120);
        title.OutlineWidth = 9;
        title.ShadowOffset = new Vector2(0, -9);
        for (int i = 0; i < 6; i++)
        {
            var star = AddPicture(canvas, i < 3 ? "pieces/starfruit" : "pieces/shell", new Vector2(-450 + i * 180, -500), new Vector2(150)).Get<Picture>()!;
            star.IsGrey = i == 1;
            star.Blend = i == 2 ? BlendMode.Additive : BlendMode.Normal;
            star.Fill = i == 3 ? FillDirection.Clockwise : FillDirection.BottomToTop;
            star.FillAmount = i >= 3 ? 0.3f + 0.15f * (i - 3) * 2 : 1;
        }

        var window = new SceneObject("Clipped", canvas, isRect: true);
        window.Rect.AnchoredPosition = new Vector2(-250, -750);
        window.Rect.Size = new Vector2(500, 200);
        window.Add<Clip>();
        for (int i = 0; i < 8; i++)
            AddPicture(window, "pieces/shell", new Vector2(-280 + i * 80, i * 10), new Vector2(130)).Add<Turning>().Speed = 40;

        var wipe = new SceneObject("Wipe", canvas, isRect: true);
        wipe.Rect.AnchoredPosition = new Vector2(280, -750);
        wipe.Rect.Size = new Vector2(400, 200);
        wipe.Add<Clip>();
        var hole = wipe.Add<RoundHole>();
        hole.Color = Color.FromHex("5A3A28");
        hole.Radius = 80;
        AddLabel(wipe, "42", Vector2.Zero, new Vector2(200, 100), 90).OutlineWidth = 6;
        AddRoom(canvas);
        var paragraph = AddLabel(canvas,
            "A longer text is broken into lines where its words allow it, and keeps clear of the edge.",
            new Vector2(0, -940), new Vector2(1000, 120), 38);
        paragraph.OutlineWidth = 3;
    }

    /// <summary>Cards in real space before a camera of their own, whose view hangs on the panel; beside it the screen itself.</summary>
    private static void AddRoom(SceneObject canvas)
    {
        const int RoomLayer = 5;
        Camera.Main.LayerMask = ~(1u << RoomLayer);
        var eye = new SceneObject("Eye").Add<Camera>();
        eye.IsPerspective = true;
        eye.LayerMask = 1 << RoomLayer;
        eye.Order = -1;
        eye.Target = new CameraPicture(canvas, 240, 160);
        eye.Transform.LocalPosition = new Vector3(0, 1.2f, -3);
        eye.Transform.LocalAngles = new Vector3(15, 0, 0);
        for (int i = 0; i < 5; i++)
        {
            var card = new SceneObject("Card") { Layer = RoomLayer };
            card.Transform.LocalPosition = new Vector3(i - 2, 0, i * 0.5f);
            card.Transform.LocalAngles = new Vector3(0, 30, 0);
            card.Add<Picture>().Sprite = Pictures.Get("pieces/starfruit");
        }

        AddPicture(canvas, "ui/panel", new Vector2(-390, -300), new Vector2(280, 200)).Get<Picture>()!.Sprite = eye.Target.Sprite;
        var mirror = AddPicture(canvas, "ui/panel", new Vector2(420, -280), new Vector2(160, 284)).Get<Picture>()!;
        canvas.Delay(0.5f, () => mirror.Sprite = ScreenPicture.Take() is { } taken ? Pictures.FromPixels("screen", taken) : null);
    }

    private static SceneObject AddPicture(SceneObject parent, string name, Vector2 at, Vector2 size)
    {
        var added = new SceneObject(name, parent, isRect: true);
        added.Rect.AnchoredPosition = at;
        added.Rect.Size = size;
        added.Add<Picture>().Sprite = Pictures.Get(name);
        return added;
    }

    private static Label AddLabel(SceneObject parent, string text, Vector2 at, Vector2 size, float fontSize)
    {
        var added = new SceneObject("Label", parent, isRect: true);
        added.Rect.AnchoredPosition = at;
        added.Rect.Size = size;
        var label = added.Add<Label>();
        label.Text = text;
        label.FontSize = fontSize;
        return label;
    }

    private sealed class Turning : Component
    {
        public float Speed { get; set; }

        protected override void Tick() => Transform.LocalAngle += Speed * World.Time.Delta;
    }
}
