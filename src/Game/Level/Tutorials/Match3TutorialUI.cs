using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// What a lesson points with: a finger, a circle around a part of the screen, and a veil over everything but the cells that matter.
/// The veil is a small picture in which the lit cells are holes, so that their edges are soft.
/// </summary>
public sealed partial class Match3TutorialUI : SceneSingleton<Match3TutorialUI, SingletonPolicyBase>
{
    private const float FadeInSeconds = 0.5f;
    private const float CircleDepth = -16;

    private readonly List<SceneObject> m_maskObjects = [];
    private SceneObject? m_circleInstance;
    private bool m_isOnBoard;
    private float m_originalMaskAlpha = 1;
    private Tween? m_maskShowTween;

    /// <summary>The finger can step aside for the player's own without losing its way.</summary>
    public bool IsPointerShown
    {
        set => m_tutorialPointer.Object.SetActive(value);
    }

    public Camera GetCamera() => m_maskCamera;

    /// <summary>A bird is held and let go, anything else is swiped.</summary>
    public void ShowMove(bool isHold, Vector3 from, Vector3 to) =>
        Point(isHold ? Match3TutorialPointer.MoveType.DragHold : Match3TutorialPointer.MoveType.DragMove, from, to);

    /// <summary>The finger slides all the way, over and over.</summary>
    public void ShowMove(Vector3 from, Vector3 to) => Point(Match3TutorialPointer.MoveType.DragNoArrow, from, to);

    public void HideMove()
    {
        m_tutorialPointer.Object.SetActive(false);
        m_tutorialPointer.StopMoving();
        HideMask();
    }

    /// <summary>A circle that is shown already moves and keeps its size.</summary>
    public void ShowHighlight(float viewportX, float viewportY, bool isSmall)
    {
        if (m_circleInstance == null)
        {
            m_circleInstance = (isSmall ? m_highlightCircleSmall : m_highlightCircleTemplate).Copy();
            m_isOnBoard = isSmall;
        }

        // Around a part of the interface it is as large as that, however large the board is shown.
        m_circleInstance.Transform.SetScale(m_isOnBoard ? 1 : World.Screen.WorldPerUnit * GameScreen.UnitsPerWorldUnit);
        m_circleInstance.Transform.Position = Camera.Main.ViewportToWorld(new Vector2(viewportX, viewportY)) with { Z = CircleDepth };
        ShowMask();
    }

    public void HideHighlight()
    {
        m_circleInstance?.Remove();
        m_circleInstance = null;
    }

    public void AddToMask(IntVec2 cell)
    {
        if (LevelManager.Instance is not { m_gridView: { } board })
            return;
        var lit = m_carveBlock.Copy(board.Object);
        lit.Transform.Position = board.GetTilePosition(cell.x, cell.y, 0);
        m_maskObjects.Add(lit);
    }

    public void ShowMask()
    {
        m_maskCamera.Enabled = true;
        FitMask();
        m_veil.Enabled = true;
        m_maskShowTween?.Cancel();
        m_veil.Opacity = 0;
        EventManager.SendSimpleEvent(Events.Match3TutorialOverlayOpened);
        m_maskShowTween = m_veil.FadeTo(m_originalMaskAlpha, FadeInSeconds).OnComplete(() => m_maskShowTween = null);
    }

    public void HideMask()
    {
        EventManager.SendSimpleEvent(Events.Match3TutorialOverlayClosed);
        foreach (var lit in m_maskObjects)
            lit.RemoveNow();
        m_maskObjects.Clear();
        m_veil.Enabled = false;
        m_maskCamera.Enabled = false;
    }

    /// <summary>The first four cells are one end of a portal, the others its other end.</summary>
    public void SpecialMaskAdjustmentForPortal()
    {
        for (int i = 0; i < m_maskObjects.Count; i++)
        {
            var place = m_maskObjects[i].Transform;
            place.LocalPosition = place.LocalPosition with { Y = i <= 3 ? 5 : 4 };
            place.LocalScale = new Vector3(0.8f, 1.4f, 1);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_originalMaskAlpha = m_veil.Opacity;
        // The holes are meant for the veil's own camera.
        Camera.Interface.LayerMask &= ~MaskLayers;
        HideMove();
        HideHighlight();
    }

    protected override void OnDestroyed()
    {
        Camera.Interface.LayerMask |= MaskLayers;
        base.OnDestroyed();
    }

    protected override void LateTick()
    {
        if (m_maskCamera.Enabled)
            FitMask();
    }

    private void Point(Match3TutorialPointer.MoveType style, Vector3 from, Vector3 to)
    {
        m_tutorialPointer.Object.SetActive(true);
        m_tutorialPointer.Move(style, from, to);
    }

    /// <summary>The veil covers the whole window, whatever shape that has.</summary>
    private void FitMask()
    {
        var screen = World.Screen;
        int width = (int)MathF.Ceiling(MaskHeight * screen.WindowSize.X / screen.WindowSize.Y);
        if (m_rt?.Width != width)
        {
            m_rt?.Dispose();
            m_rt = new CameraPicture(Object, width, MaskHeight);
            m_maskCamera.Target = m_rt;
            m_veil.Sprite = m_rt.Sprite;
        }

        m_maskCamera.HalfHeight = screen.WindowSize.Y / screen.PixelsPerUnit / 2 * screen.WorldPerUnit;
    }
}
