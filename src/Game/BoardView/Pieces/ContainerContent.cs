/*
 * Gives the picture the sprite of the type a container holds, once, on the first run; for other
 * pieces the picture stays as it is.
 */
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Shows through the bars which piece waits inside.</summary>
public sealed class ContainerContent : Component
{
    public Picture? m_content;

    protected override void OnFirstRun()
    {
        if (m_content != null && Get<TileObjectView>()?.TileObject is ContainerTileObject container)
            m_content.Sprite = Match3GameData.Instance?.GetSpawnerTileSprite(container.ContainedType);
    }
}
