using System.Numerics;

namespace Plumora.Engine;

/// <summary>A value between two ends, shown by how far the fill reaches and where the handle stands.</summary>
public sealed class Slider : PointerTarget
{
    private float m_value;

    public float Min { get; set; }
    public float Max { get; set; } = 1;

    /// <summary>Distance between allowed values; 0 allows all.</summary>
    public float Step { get; set; }

    /// <summary>Stretched from the left end to the value.</summary>
    public UIRect? Fill { get; set; }

    public UIRect? Handle { get; set; }

    public event Action<float>? Changed;

    public float Value
    {
        get => m_value;
        set
        {
            if (Step > 0)
                value = Min + MathF.Round((value - Min) / Step) * Step;
            value = Math.Clamp(value, Min, Max);
            bool isNew = value != m_value;
            m_value = value;
            Show();
            if (isNew)
                Changed?.Invoke(value);
        }
    }

    protected internal override bool KeepsDrag => true;

    protected internal override void OnCreate() => Show();

    protected override void OnPressed(Vector3 point) => OnHeld(point);

    protected override void OnHeld(Vector3 point)
    {
        float along = (Transform.FromWorld(point).X - Rect.Min.X) / Math.Max(1, Rect.Width);
        Value = Min + Math.Clamp(along, 0, 1) * (Max - Min);
    }

    private void Show()
    {
        float share = Max > Min ? Math.Clamp((m_value - Min) / (Max - Min), 0, 1) : 0;
        if (Fill != null)
            Fill.AnchorMax = Fill.AnchorMax with { X = share };
        if (Handle != null)
        {
            Handle.AnchorMin = Handle.AnchorMin with { X = share };
            Handle.AnchorMax = Handle.AnchorMax with { X = share };
        }
    }
}
