using System.Numerics;

namespace Plumora.Engine;

/// <summary>On or off. A tap turns it over and the knob slides across.</summary>
public sealed class Switch : PointerTarget
{
    private bool m_isOn;

    /// <summary>Slides between the left end (off) and the right end (on).</summary>
    public UIRect? Knob { get; set; }

    /// <summary>Seen only while on.</summary>
    public SceneObject? OnLook { get; set; }

    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => m_isOn;
        set
        {
            if (m_isOn == value)
                return;
            m_isOn = value;
            Show(0.16f);
            Changed?.Invoke(value);
        }
    }

    protected internal override void OnCreate() => Show(0);

    protected override void OnReleased(Vector3 point, bool isOver)
    {
        if (isOver)
            IsOn = !IsOn;
    }

    private void Show(float seconds)
    {
        OnLook?.SetActive(m_isOn);
        if (Knob is not { } knob)
            return;
        float from = knob.AnchorMin.X, to = m_isOn ? 1 : 0;
        if (seconds == 0)
            Put(to);
        else
            World.Tweens.Value(Object, from, to, seconds, Put).SetEase(Ease.OutQuad).SetRealTime();

        void Put(float at)
        {
            knob.AnchorMin = knob.AnchorMin with { X = at };
            knob.AnchorMax = knob.AnchorMax with { X = at };
            knob.Pivot = knob.Pivot with { X = at };
        }
    }
}
