namespace Plumora.Engine;

/// <summary>Fades all below it; it can also keep the pointer from them.</summary>
public sealed class OpacityGroup : Component
{
    public float Opacity { get; set; } = 1;
    public bool BlocksPointer { get; set; } = true;
    public bool Interactable { get; set; } = true;
}
