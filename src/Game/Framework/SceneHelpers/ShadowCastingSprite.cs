using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Lays a flat picture's shadow on the floor of a room, behind its feet and away from the light.</summary>
public sealed class ShadowCastingSprite : Component
{
    private const float Darkness = 0.2f;

    /// <summary>The light comes from the left, over the viewer's shoulder.</summary>
    private static readonly Vector3 s_angles = new(82, 24, 0);

    protected override void OnFirstRun()
    {
        if (Get<Picture>() is not { Sprite: { } sprite } picture)
            return;
        float feet = sprite.Pivot.Y * sprite.Size.Y / GameScreen.UnitsPerWorldUnit;
        var floor = new SceneObject("Shadow", Object);
        floor.Transform.LocalPosition = new Vector3(0, -feet, 0.02f);
        floor.Transform.LocalAngles = s_angles;
        var shadow = new SceneObject("Picture", floor).Add(new Picture { Sprite = sprite, Color = Color.Black.WithAlpha(Darkness), FlipX = picture.FlipX });
        shadow.Transform.LocalPosition = new Vector3(0, feet, 0);
    }
}
