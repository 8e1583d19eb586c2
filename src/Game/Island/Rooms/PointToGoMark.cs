using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>The ring under a finger that calls the hatchlings.</summary>
public sealed class PointToGoMark : Component
{
    private const float Seconds = 0.25f;

    public static Template Template { get; } = new("PointToGo", static made =>
    {
        made.Add(new DrawLayer { Layer = "Interface" });
        made.Add(new PointToGoMark());
        made.Add(new Picture { Sprite = Pictures.Get("rooms/point_to_go") });
    });

    public void Show(bool isShown)
    {
        Object.SetActive(true);
        Object.StopTweens();
        if (isShown)
            Transform.LocalScale = Vector3.Zero;
        var tween = Object.ScaleTo(isShown ? 1 : 0, Seconds).SetEase(isShown ? Ease.OutBack : Ease.InQuad);
        if (!isShown)
            tween.OnComplete(() => Object.SetActive(false));
    }

    /// <summary>The ring lies over the finger, wherever the room's camera is.</summary>
    public void Follow(Vector2 pointer) => Transform.Position = Camera.Interface.ScreenToWorld(pointer);
}
