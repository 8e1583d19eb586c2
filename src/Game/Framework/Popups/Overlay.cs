using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The backdrop behind a popup. A tap on it reaches the popup above.</summary>
public sealed class Overlay : Component
{
    private const float FadeSeconds = 0.3f;

    private Tween? m_fade;

    /// <summary>Dims the screen; the invisible backdrop has none.</summary>
    public Picture? Shade { get; set; }

    public float Darkness { get; set; }

    protected override void OnCreate() => Object.Add<TouchBlocker>().Tapped += OnTapped;

    public void OnTapped() => EventManager.SendEvent(new OverlayClickedEvent { overlay = this });

    /// <summary>Darkens, from whatever it shows now.</summary>
    public void FadeIn() => FadeTo(Darkness, FadeSeconds);

    /// <summary>Clears up while the last popup above it leaves.</summary>
    public void FadeOut(float seconds) => FadeTo(0, seconds);

    private void FadeTo(float darkness, float seconds)
    {
        if (Shade is not { } shade)
            return;
        m_fade?.Cancel();
        m_fade = World.Tweens.Value(Object, shade.Opacity, darkness, seconds, now => shade.Opacity = now).SetRealTime();
    }
}
