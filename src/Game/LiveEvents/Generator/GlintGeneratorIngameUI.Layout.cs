using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed partial class GlintGeneratorIngameUI
{
    private const float Size = 186;

    private GlintMachine m_machine = null!;
    private Label m_glintCountText = null!;

    public static Template Template { get; } = new("Generator", static made =>
    {
        made.Sized(Size, Size);
        var meter = made.Add<GlintGeneratorIngameUI>();
        meter.m_machine = GlintMachine.AddTo(made, Size);
        meter.m_glintCountText = made.AddLabel("Birds", "", 50, Kit.Cream).Anchor(1, 0).At(-42, 16).Sized(110, 62).Outlined(Kit.Brown, 9);
        meter.m_glintCountText.Wrap = false;
        made.Add(new Button()).Clicked += meter.OnClicked;
    }, isRect: true);

    /// <summary>Its own lesson speaks in front of it, and would hide it.</summary>
    private void ShowInLesson()
    {
        if (LevelManager.Instance is { Tutorial: Match3Tutorial_GlintGenerator })
            Object.Add(new DrawLayer { Layer = "Popups", Order = 1 });
    }

    private void EndLesson() => Object.Get<DrawLayer>()?.Remove();

    protected override void OnEnabled()
    {
        World.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDisabled() => World.Screen.Resized -= Fit;

    /// <summary>Below the strip's corner, or beside the board where there is room.</summary>
    private void Fit()
    {
        var area = World.Screen.Units;
        bool isBesideBoard = area.X >= RoomBesideBoard;
        Object.Anchor(1, isBesideBoard ? 0.5f : 1).Scaled(isBesideBoard ? 1.15f : 1);
        Rect.AnchoredPosition = isBesideBoard ? new Vector2(-122, 0) : new Vector2(-104, -GameHUD.HeightIn(area) - Size * 0.3f);
    }

    private const float RoomBesideBoard = 1440;
}
