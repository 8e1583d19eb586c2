using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>What lessons show the player with: a hand, a ring of light, and a swell.</summary>
public abstract partial class TutorialBase
{
    protected const string TutorialTag = "Tutorial";

    /// <summary>A target that has moved on by this share of the screen isn't pointed at any more.</summary>
    private const float SmallestMove = 0.01f;

    private TutorialPointer? m_pointer;
    private SceneObject? m_pointedAt;
    private Vector2 m_pointedPlace;

    public bool IsPointing => m_pointer is { IsAlive: true };

    public void PointAtUIObject(SceneObject element, bool isRotated = false)
    {
        m_pointedAt = element;
        m_pointedPlace = PlaceOf(element);
        var root = PopupManager.Instance!.PopupRoot;
        if (m_pointer is not { IsAlive: true })
        {
            m_pointer = TutorialPointer.Template.Copy<TutorialPointer>(root);
            m_pointer.Object.Tag = TutorialTag;
        }

        m_pointer.Anchor(0, 0).At(m_pointedPlace.X * root.Rect.Width, m_pointedPlace.Y * root.Rect.Height);
        if (isRotated)
            m_pointer.Transform.LocalAngle = MathF.Atan2(0.5f - m_pointedPlace.Y, 0.5f - m_pointedPlace.X) * 180 / MathF.PI;
        else
            m_pointer.Point(isFromLeft: m_pointedPlace.X <= 0.5f);
    }

    public void PointAtUIObjectRotated(SceneObject element) => PointAtUIObject(element, isRotated: true);

    public void HideUIPointer()
    {
        m_pointer?.Object.Remove();
        m_pointer = null;
        m_pointedAt = null;
    }

    /// <summary>A ring around a thing of the room.</summary>
    public SceneObject HighlightWorldObject(SceneObject thing)
    {
        var middle = thing.GetBelow<Collider>() is { Bounds: var bounds } ? (bounds.Min + bounds.Max) / 2 : thing.Transform.Position;
        var viewport = Camera.Main.WorldToViewport(middle);
        var ring = PopupManager.Instance!.PopupRoot.AddPicture("Ring", "ui/glow", Color.FromHex("FFE27A")).Sized(360, 360).Breathing(0.08f).Object;
        ring.Tag = TutorialTag;
        ring.Transform.Position = Camera.Interface.ViewportToWorld(new Vector2(viewport.X, viewport.Y)) with { Z = 0 };
        return ring;
    }

    public void UIElementScalePunch(SceneObject element)
    {
        element.StopTweens();
        element.Transform.SetScale(1);
        element.ScaleTo(1.25f, 1).SetEase(Ease.Punch).OnComplete(() => element.Transform.SetScale(1));
    }

    public static void EnableHUDButtons(bool isEnabled)
    {
        if (IslandMenus.Instance is { } menus)
            menus.SetButtonsEnabled(isEnabled);
    }

    public static void EnableCollectionButton(bool isEnabled) => IslandMenus.Instance?.CollectionButton.Button.Interactable = isEnabled;

    public static void EnableGachaButton(bool isEnabled) => IslandMenus.Instance?.GachaButton?.Object.GetBelow<Button>(includeHidden: true)?.Interactable = isEnabled;

    public static void EnterCutsceneMode() => IslandMenus.Instance?.EnterCutsceneMode();

    public static void ExitCutsceneMode() => IslandMenus.Instance?.ExitCutsceneMode();

    protected override void Tick()
    {
        if (m_pointedAt == null)
            return;
        if (!m_pointedAt.IsAlive || Vector2.Abs(PlaceOf(m_pointedAt) - m_pointedPlace) is var moved && Math.Max(moved.X, moved.Y) > SmallestMove)
            HideUIPointer();
    }

    /// <summary>Its middle, in shares of the screen.</summary>
    private static Vector2 PlaceOf(SceneObject element)
    {
        var camera = element.Transform is UIRect ? Camera.Interface : Camera.Main;
        var middle = element.Transform is UIRect rect ? rect.ToWorld(new Vector3((rect.Min + rect.Max) / 2, 0)) : element.Transform.Position;
        var viewport = camera.WorldToViewport(middle);
        return new Vector2(viewport.X, viewport.Y);
    }
}
