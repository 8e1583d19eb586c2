using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>A background of four layers whose mood can change slowly: its colour, a tint over it, and light or shade.</summary>
public sealed class UIBgColorChanger : Component
{
    public Picture m_colorChanger = null!;
    public Picture m_intensityChanger = null!;
    public Picture m_brightnessChanger = null!;
    public float m_duration = 1;
    public Ease m_ease = Ease.Linear;

    private Picture m_baseImage = null!;
    private BgColor m_currentColor = new();

    public bool IsAnimation { get; private set; }

    public void SetColor(BgColor color)
    {
        m_currentColor = color.Clone();
        m_baseImage.Color = color.baseColor;
        m_colorChanger.Color = color.addColor;
        m_intensityChanger.Color = m_intensityChanger.Color.WithAlpha(color.intensity);
        m_brightnessChanger.Color = (color.brightness < 0 ? Color.Black : Color.White).WithAlpha(Math.Abs(color.brightness));
    }

    public void AnimateColor(BgColor color) => AnimateColor(color, m_duration, m_ease);

    /// <summary>A change that still runs isn't interrupted.</summary>
    public void AnimateColor(BgColor color, float duration, Ease ease)
    {
        if (IsAnimation)
            return;
        IsAnimation = true;
        var from = m_currentColor.Clone();
        var to = color.Clone();
        World.Tweens.Value(Object, static () => 0, 1, duration, passed => SetColor(BgColor.Mix(from, to, passed))).SetEase(ease).OnComplete(() =>
        {
            IsAnimation = false;
            SetColor(to);
        });
    }

    protected override void OnCreate()
    {
        m_baseImage = Get<Picture>()!;
        var light = m_brightnessChanger.Color;
        m_currentColor = new BgColor
        {
            baseColor = m_baseImage.Color,
            addColor = m_colorChanger.Color,
            intensity = m_intensityChanger.Color.A,
            brightness = light is { R: 0, G: 0, B: 0 } ? -light.A : light.A,
        };
    }

    public sealed class BgColor
    {
        public Color baseColor = Color.White;
        public Color addColor = Color.White;
        public float intensity;

        /// <summary>Below 0 it darkens.</summary>
        public float brightness;

        public BgColor Clone() => (BgColor)MemberwiseClone();

        internal static BgColor Mix(BgColor from, BgColor to, float passed) => new()
        {
            baseColor = Color.Lerp(from.baseColor, to.baseColor, passed),
            addColor = Color.Lerp(from.addColor, to.addColor, passed),
            intensity = float.Lerp(from.intensity, to.intensity, passed),
            brightness = float.Lerp(from.brightness, to.brightness, passed),
        };
    }
}
