using System.Collections;
using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>A "+3" with its icon that pops up beside a button, stays a moment and drifts away.</summary>
public sealed class UITokenGain : Component
{
    private const float Margin = 14;

    public UIRect m_sourceTransform = null!;
    public SceneObject m_tweenRoot = null!;
    public Label? m_textDisplay;
    public Picture? m_iconDisplay;

    /// <summary>Where it starts and ends, beside its anchor and in world units.</summary>
    public Vector3 m_appearVector;
    public Vector3 m_disappearVector;
    public Ease m_appearEase = Ease.InCubic;
    public Ease m_disappearEase = Ease.OutCubic;
    public float m_animationDuration = 0.5f;
    public float m_showDuration = 1;
    public Action? m_onComplete;

    private Routine? m_gain;

    public float TotalDuration => 2 * m_animationDuration + m_showDuration;

    public void SetCount(int count)
    {
        if (m_textDisplay is not { } text)
            return;
        text.Text = (count > 0 ? "+" : "") + count.ToString(CultureInfo.InvariantCulture);
        text.Wrap = false;
        text.Rect.Size = text.Rect.Size with { X = text.Measure(float.PositiveInfinity).X };
    }

    public void SetIcon(Sprite? icon)
    {
        if (m_iconDisplay != null && icon != null)
            m_iconDisplay.Sprite = icon;
    }

    /// <summary>Runs on while this widget's own object is hidden.</summary>
    public void Play() => m_gain = PopupManager.Instance!.StartRoutine(CoPlay());

    protected override void OnCreate() => m_tweenRoot.SetActive(false);

    protected override void OnDestroyed()
    {
        m_gain?.Stop();
        m_tweenRoot.Remove();
    }

    private IEnumerator CoPlay()
    {
        var hurry = PopupManager.Instance!.FastForward;
        hurry.TurnOn();
        try
        {
            // A column of buttons would cut it off at its edge. That of a button which the column doesn't show stays hidden with it.
            var home = m_tweenRoot.Parent;
            if (Object.GetAbove<Clip>() is { Object.Parent: { } around } column && column.Object.Rect.Contains(m_sourceTransform.Position))
                m_tweenRoot.SetParent(around);
            m_tweenRoot.Transform.Position = FindPlace(m_appearVector);
            m_tweenRoot.Transform.SetScale(0);
            m_tweenRoot.SetActive(true);
            Move(1, Vector3.Zero, m_appearEase);
            yield return Wait.Seconds(m_animationDuration + m_showDuration);
            Move(0, m_disappearVector, m_disappearEase);
            yield return Wait.Seconds(m_animationDuration);
            m_tweenRoot.SetActive(false);
            m_tweenRoot.SetParent(home);
        }
        finally
        {
            hurry.TurnOff();
        }

        m_onComplete?.Invoke();
    }

    private void Move(float scale, Vector3 offset, Ease ease)
    {
        m_tweenRoot.ScaleTo(scale, m_animationDuration).SetEase(ease);
        m_tweenRoot.Move(FindPlace(offset), m_animationDuration).SetEase(ease);
    }

    /// <summary>Inside the window, at whose edge the buttons stand.</summary>
    private Vector3 FindPlace(Vector3 offset)
    {
        var place = m_sourceTransform.Position + offset;
        float width = m_tweenRoot.Children.Sum(static part => part.Rect.Width);
        float half = (m_sourceTransform.ToWorld(new Vector3(width / 2 + Margin, 0, 0)) - m_sourceTransform.Position).X;
        // A wide one goes on beside the game's area.
        var corner = -World.Screen.AreaOrigin;
        float left = Camera.Interface.ScreenToWorld(corner).X + half, right = Camera.Interface.ScreenToWorld(corner + World.Screen.WindowSize).X - half;
        return left < right ? place with { X = Math.Clamp(place.X, left, right) } : place;
    }
}
