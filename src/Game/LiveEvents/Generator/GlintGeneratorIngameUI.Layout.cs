using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed partial class GlintGeneratorIngameUI
{
    private const float Size = 186;

    /// <summary>An area as wide as this has them there, and not on top of it.</summary>
    private const float BirdsBesideStrip = 1300;

    private GlintMachine m_machine = null!;
    private Label m_glintCountText = null!;

    public static Template Template { get; } = new("Generator", static made =>
    {
        made.Sized(Size, Size);
        var meter = made.Add<GlintGeneratorIngameUI>();
        made.Add(new DrawLayer { Layer = "Popups", Order = 1, Enabled = false });
        meter.m_machine = GlintMachine.AddTo(made, Size);
        meter.m_glintCountText = made.AddLabel("Birds", "", 50, Kit.Cream).Anchor(1, 0).At(-42, 16).Sized(110, 62).Outlined(Kit.Brown, 9);
        meter.m_glintCountText.Wrap = false;
        made.Add(new Button()).Clicked += meter.OnClicked;
    }, isRect: true);

    /// <summary>Whoever speaks of it stands in front of it, and would hide it.</summary>
    private void ComeForward() => Object.Get<DrawLayer>()?.Enabled = true;

    private void GoBack() => Object.Get<DrawLayer>()?.Enabled = false;

    private void ComeForwardForLesson()
    {
        if (LevelManager.Instance is { Tutorial: Match3Tutorial_GlintGenerator })
            ComeForward();
    }

    protected override void OnEnabled()
    {
        World.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled() => World.Screen.Resized -= Fit;

    /// <summary>Beside the board where the window is wide, else where the strip leaves a corner free.</summary>
    private void Fit()
    {
        var screen = World.Screen;
        var area = screen.Units;
        float beside = (screen.WindowSize.X / screen.PixelsPerUnit - area.X) / 2;
        var (place, scale) = beside > Size * 1.6f ? (new Vector2(Size * 0.8f, -area.Y / 2), 1.5f)
            : area.X >= BirdsBesideStrip ? (new Vector2(-68, -120), 0.68f)
            : (new Vector2(-104, -GameHUD.HeightIn(area) - Size * 0.3f), 1);
        Object.Anchor(1, 1).Scaled(scale);
        Rect.AnchoredPosition = place;
    }
}
