namespace Plumora.Engine;

/// <summary>Fades all below it; it can also keep the pointer from them.</summary>
public sealed class OpacityGroup : Component
{
    public float Opacity { get; set; } = 1;

    /// <summary>
    /// Fades a part of the interface as one picture, so that nothing shines through what lies before it. All of it is painted in each frame
    /// then, into a picture as large as the window.
    /// </summary>
    public bool IsOnePicture { get; init; }

    public bool BlocksPointer { get; set; } = true;
    public bool Interactable { get; set; } = true;

    /// <summary>What it looks like without fading; kept by the renderer.</summary>
    internal CameraPicture? Whole { get; set; }
}
