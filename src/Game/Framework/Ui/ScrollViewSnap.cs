using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Tells the owner of a list how fast it was going when the player let go, so that it can come to rest on a row.</summary>
public sealed class ScrollViewSnap : Component
{
    public bool snap = true;
    public ScrollView scrollRect = null!;

    /// <summary>Right and up are positive, as the content moves.</summary>
    public Action<Vector2>? SnapItem { get; set; }

    protected override void OnCreate() => scrollRect.DragEnded += OnDragEnded;

    protected override void OnDestroyed() => scrollRect.DragEnded -= OnDragEnded;

    private void OnDragEnded()
    {
        if (snap)
            SnapItem?.Invoke(scrollRect.IsHorizontal ? new Vector2(-scrollRect.Velocity, 0) : new Vector2(0, scrollRect.Velocity));
    }
}
