using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Words beside a speaker's head, on whatever canvas it stands on. It follows the speaker and stays in the picture.</summary>
public sealed partial class SpeechBubble : Component
{
    private const float Margin = 2;
    private const float FadeSeconds = 0.25f;
    private const float Gap = 10;
    private const float RaiseSpeed = 10;

    public float m_defaultOffset = 100;

    private Label m_text = null!;
    private Picture m_icon = null!;
    private Picture m_icon2 = null!;
    private Picture[] m_tails = [];
    private UIRect m_target = null!;
    private UIRect m_rect = null!;
    private OpacityGroup m_group = null!;
    private UIRect? m_canvasRectTransform;
    private float m_offsetX;
    private float m_raised;
    private bool m_isLeaving;

    /// <summary>The bubble floats over this point.</summary>
    public SceneObject? SourceHead { get; set; }

    /// <summary>Its tail points at this one.</summary>
    public SceneObject? Source { get; set; }

    public void SetText(string text)
    {
        m_text.Text = text;
        m_text.Object.SetActive(text.Length > 0);
        OnChanged();
    }

    public void SetIcon(Sprite? sprite) => Show(m_icon, sprite);

    public void SetIcon2(Sprite? sprite) => Show(m_icon2, sprite);

    /// <summary>What it shows is of another size now.</summary>
    public void OnChanged() => m_offsetX = m_defaultOffset;

    public void HideAndDestroy()
    {
        if (m_isLeaving)
            return;
        m_isLeaving = true;
        Object.StopTweens();
        World.Tweens.Value(Object, 1, 0, FadeSeconds, Fade).OnComplete(Object.Remove);
    }

    /// <summary>Lower left.</summary>
    private Vector2 Corner => m_rect.Min + new Vector2(Rect.LocalPosition.X + m_rect.LocalPosition.X, Rect.LocalPosition.Y + m_rect.LocalPosition.Y);

    protected override void OnCreate() => EventManager.ConnectFor(this, Events.LeavingRoom, Object.RemoveNow);

    protected override void OnFirstRun()
    {
        m_canvasRectTransform = Object.GetAbove<Canvas>()?.Rect;
        OnChanged();
        Appear();
        Follow();
        m_raised = FindRaise();
        Follow();
    }

    protected override void LateTick()
    {
        m_raised += (FindRaise() - m_raised) * Math.Min(1, World.Time.Delta * RaiseSpeed);
        Follow();
    }

    private void Fade(float shown)
    {
        m_group.Opacity = shown;
        foreach (var tail in m_tails)
            tail.Opacity = shown * shown;
    }

    private void Show(Picture picture, Sprite? sprite)
    {
        picture.Sprite = sprite;
        picture.Object.SetActive(sprite != null);
        OnChanged();
    }

    private void Follow()
    {
        if (m_canvasRectTransform is not { } canvas)
            return;
        if (SourceHead is { IsAlive: true } head)
        {
            var place = Project(head, canvas, out bool isRight);
            float side = isRight ? -1 : 1;
            float x = KeepInside(place.X + side * m_offsetX, canvas);
            m_offsetX = (x - place.X) * side;
            Rect.LocalPosition = new Vector3(x, place.Y + m_raised, 0);
        }

        if (Source is { IsAlive: true } source)
            m_target.LocalPosition = Project(source, m_rect, out _) with { Z = 0 };
    }

    /// <summary>How much higher than beside its speaker it has to be, so that what was said before can still be read.</summary>
    private float FindRaise()
    {
        float raise = 0;
        foreach (var child in Object.Parent?.Children ?? [])
        {
            if (child == Object)
                break;
            if (child.Get<SpeechBubble>() is not { } earlier)
                continue;
            var way = earlier.Corner - Corner + new Vector2(0, m_raised - raise);
            if (way.X < m_rect.Width && -way.X < earlier.m_rect.Width && way.Y < m_rect.Height && -way.Y < earlier.m_rect.Height)
                raise += way.Y + earlier.m_rect.Height + Gap;
        }

        return raise;
    }

    /// <summary>At home the buttons at the window's sides stay free.</summary>
    private float KeepInside(float x, UIRect canvas)
    {
        float from = canvas.Min.X + Margin, to = canvas.Max.X - Margin;
        if (IslandMenus.Instance is { } menus)
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            m_rect.GetWorldCorners(corners);
            var free = menus.FeatureButtons.FindFreePart(corners[0].Y, corners[2].Y);
            from = Math.Max(from, canvas.FromWorld(new Vector3(free.From, 0, 0)).X);
            to = Math.Min(to, canvas.FromWorld(new Vector3(free.To, 0, 0)).X);
        }

        float left = x + m_rect.LocalPosition.X + m_rect.Min.X, right = left + m_rect.Width;
        if (m_rect.Width >= to - from)
            return x + (from + to - left - right) / 2;
        return x - Math.Max(0, right - to) + Math.Max(0, from - left);
    }

    /// <summary>Where a thing of the world is seen, as a place within a rectangle of the interface.</summary>
    private static Vector3 Project(SceneObject seen, UIRect rect, out bool isRight)
    {
        var viewport = Camera.Main.WorldToViewport(seen.Transform.Position);
        isRight = viewport.X >= 0.5f;
        return rect.FromWorld(Camera.Interface.ViewportToWorld(new Vector2(viewport.X, viewport.Y)));
    }
}
