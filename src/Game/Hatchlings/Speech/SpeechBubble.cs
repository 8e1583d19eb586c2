using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>What somebody on the island says, above their head.</summary>
public sealed partial class SpeechBubble : Component
{
    public Transform? SourceHead { get; set; }
    public Transform? Source { get; set; }

    public void SetText(string? text)
    {
    }

    public void SetIcon(Sprite? icon)
    {
    }

    public void HideAndDestroy() => Object.Remove();
}
