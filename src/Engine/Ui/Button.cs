using System.Numerics;

namespace Plumora.Engine;

/// <summary>Calls back when the pointer is let go on it. It sinks while it is held.</summary>
public sealed class Button : PointerTarget
{
    private const float SinkSeconds = 0.07f;
    private const float RiseSeconds = 0.28f;
    private const float LightSeconds = 0.12f;
    private const float Light = 0.13f;

    private float m_depth;
    private Tween? m_movement;
    private bool m_isSunk;
    private Picture? m_face;
    private Picture? m_light;
    private Sprite? m_up;
    private Sprite? m_down;

    /// <summary>What lies on the button's face and goes down with it.</summary>
    public UIRect? Content { get; set; }

    /// <summary>Units that the face goes down when pressed.</summary>
    public float Travel { get; set; } = 8;

    /// <summary>How much smaller the whole gets at the bottom of a press.</summary>
    public float Shrink { get; set; } = 0.03f;

    /// <summary>The one thing to press on its screen: the enter key presses it.</summary>
    public bool IsMain { get; set; }

    /// <summary>
    /// A swipe over it is no click. For what costs something and may appear by itself, while the hand still means what was there before.
    /// </summary>
    public bool IgnoresSwipes { get; set; }

    /// <summary>Told with 0 (up) to 1 (fully down), for pictures that change with it.</summary>
    public event Action<float>? Sinking;

    /// <summary>Told when it becomes usable or unusable.</summary>
    public event Action<bool>? InteractableChanged;

    public event Action? Clicked;

    /// <summary>What a tap does, for code that presses a button itself.</summary>
    public void Click()
    {
        if (CanAct)
            Clicked?.Invoke();
    }

    /// <summary>Gives it another picture, and the one named "..._down" while it is pressed, if there is one.</summary>
    public void Wear(string picture)
    {
        m_face = Get<Picture>();
        m_up = Pictures.Get(picture);
        m_down = Pictures.Get(picture + "_down");
        if (m_face != null)
            m_face.Sprite = m_up;
        ShowFace();
    }

    /// <summary>Goes down and comes up by itself, for a press that doesn't reach it.</summary>
    public void ShowTap()
    {
        Sink(1);
        MoveTo(0, RiseSeconds, Ease.OutBack);
    }

    /// <summary>A click that is seen, for those that come from the keyboard.</summary>
    internal void Tap()
    {
        ShowTap();
        Click();
    }

    protected override void OnPointed()
    {
        if (!IsPointedAt && m_light == null)
            return;
        m_light ??= MakeLight();
        m_light?.FadeTo(IsPointedAt && CanAct ? Light * m_face!.Opacity : 0, LightSeconds).SetRealTime();
    }

    protected override void OnPressed(Vector3 point) => MoveTo(1, SinkSeconds, Ease.OutQuad);

    protected override void OnHeld(Vector3 point)
    {
        bool isOver = Meets(point);
        if (isOver != m_isSunk)
            MoveTo(isOver ? 1 : 0, SinkSeconds, Ease.OutQuad);
    }

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        MoveTo(0, RiseSeconds, Ease.OutBack);
        if (isOver && (!IgnoresSwipes || PointerRouter.Current is var router && router.IsNear(router.PressPosition)))
            Clicked?.Invoke();
    }

    protected override void OnCancelled()
    {
        m_movement?.Cancel();
        Sink(0);
        m_isSunk = false;
    }

    protected override void OnInteractableChanged()
    {
        InteractableChanged?.Invoke(Interactable);
        if (IsPointedAt)
            OnPointed();
    }

    /// <summary>The button's own picture once more, which adds to its colours.</summary>
    private Picture? MakeLight()
    {
        m_face ??= Get<Picture>();
        return m_face == null ? null : Object.Add(new Picture
        {
            Sprite = m_face.Sprite, Color = m_face.Color.WithAlpha(0), Blend = BlendMode.Additive, FlipX = m_face.FlipX,
            IsSliced = m_face.IsSliced, PreserveAspect = m_face.PreserveAspect,
        });
    }

    private void MoveTo(float depth, float seconds, Ease ease)
    {
        m_isSunk = depth > 0;
        m_movement?.Cancel();
        m_movement = World.Tweens.Value(Object, m_depth, depth, seconds, Sink).SetEase(ease, 1.6f).SetRealTime();
    }

    private void Sink(float depth)
    {
        // Others may have placed or scaled the button meanwhile, so only the change is applied.
        float before = 1 - Shrink * m_depth, now = 1 - Shrink * depth;
        Transform.LocalScale *= now / before;
        if (Content != null)
            Content.AnchoredPosition -= new Vector2(0, Travel * (depth - m_depth));
        m_depth = depth;
        Sinking?.Invoke(depth);
        ShowFace();
    }

    private void ShowFace()
    {
        if (m_face == null)
            return;
        if (m_down != null)
            m_face.Sprite = m_depth > 0.5f ? m_down : m_up;
        if (m_light != null)
            m_light.Sprite = m_face.Sprite;
    }
}
