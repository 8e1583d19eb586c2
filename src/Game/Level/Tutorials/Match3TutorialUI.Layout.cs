using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class Match3TutorialUI
{
    /// <summary>Nothing else is on it, and no other camera shows it.</summary>
    private const int MaskLayer = 26;

    private const uint MaskLayers = 1u << MaskLayer;
    private const int MaskHeight = 128;
    private const float Darkness = 0.56f;

    private readonly Template m_highlightCircleTemplate = Circle("Circle", 1.5f);
    private readonly Template m_highlightCircleSmall = Circle("Small circle", 0.62f);
    private readonly Template m_carveBlock = new("Lit cell", static made => AddHole(made, "lessons/cell", 1));

    private Match3TutorialPointer m_tutorialPointer = null!;
    private Camera m_maskCamera = null!;
    private CameraPicture? m_rt;
    private Picture m_veil = null!;
    private DrawLayer m_lift = null!;

    /// <summary>Below the buttons and counters around the board, or above them.</summary>
    public bool IsBelowInterface
    {
        get => m_lift.Layer != "Interface";
        set => (m_lift.Layer, m_lift.Order) = value ? ("Overlay", -1) : ("Interface", 1);
    }

    public static void Build()
    {
        var canvas = Canvas.Make("Lesson");
        canvas.SetActive(false);
        var stage = canvas.Add<Match3TutorialUI>();
        stage.m_lift = canvas.Add<DrawLayer>();
        stage.IsBelowInterface = false;
        stage.m_veil = canvas.AddPicture("Veil").Fill();
        stage.m_veil.Opacity = Darkness;
        stage.m_veil.Object.Add<CoverWindow>();
        canvas.AddBox("Touches").Fill().Add<CanvasRaycastFilter>();

        var eye = new SceneObject("Veil camera", null);
        eye.Transform.LocalPosition = new Vector3(0, 0, -10);
        stage.m_maskCamera = eye.Add(new Camera { LayerMask = MaskLayers, Background = Kit.Veil, Enabled = false });
        stage.m_tutorialPointer = Match3TutorialPointer.Make();
        canvas.SetActive(true);
    }

    private static Template Circle(string name, float radius) => new(name, made =>
    {
        AddHole(made, "lessons/disc", radius);
        var ring = made.AddSprite("Ring", "lessons/ring", default, radius).Object;
        ring.Add(new DrawLayer { Layer = "Interface", Order = 4 });
        ring.Add(new Breathe { Amount = 0.04f, Seconds = 0.6f });
    });

    private static void AddHole(SceneObject made, string picture, float scale)
    {
        var hole = made.AddSprite("Hole", picture, default, scale);
        hole.Object.Layer = MaskLayer;
        hole.Blend = BlendMode.Cut;
    }
}
