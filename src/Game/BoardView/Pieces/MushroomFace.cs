using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>A mushroom that has fallen asleep closes its eyes and pales.</summary>
public sealed class MushroomFace : Component
{
    private static readonly string[] s_pictures = ["pieces/mushroom_asleep", "pieces/mushroom"];

    private bool? m_isAwake;

    protected override void Tick()
    {
        if (Get<TileObjectView>() is not { SpriteMain: { } sprite } || Get<Animator>() is not { } animator)
            return;
        bool isAwake = animator.GetState() is not ("Asleep" or "Deactivate");
        if (isAwake == m_isAwake)
            return;
        m_isAwake = isAwake;
        sprite.Sprite = Pictures.Get(s_pictures[isAwake ? 1 : 0]);
    }
}
