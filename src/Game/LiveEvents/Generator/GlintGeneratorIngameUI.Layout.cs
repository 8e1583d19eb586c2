using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed partial class GlintGeneratorIngameUI
{
    private const float Size = 168;

    private GlintMachine m_machine = null!;
    private Label m_glintCountText = null!;

    public static Template Template { get; } = new("Generator", static made =>
    {
        made.Sized(Size, Size);
        var meter = made.Add<GlintGeneratorIngameUI>();
        meter.m_machine = GlintMachine.AddTo(made, Size);
        meter.m_glintCountText = made.AddLabel("Birds", "", 50, Kit.Cream).Anchor(1, 0).At(-14, 20).Sized(110, 62).Outlined(Kit.Brown, 9);
        meter.m_glintCountText.Wrap = false;
        made.Add(new Button()).Clicked += meter.OnClicked;
    }, isRect: true);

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
        Rect.AnchoredPosition = isBesideBoard ? new Vector2(-112, 0) : new Vector2(-92, -GameHUD.HeightIn(area) - Size * 0.26f);
    }

    private const float RoomBesideBoard = 1440;
}
