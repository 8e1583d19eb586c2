using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>A cell becomes mud, grass or plain ground.</summary>
public sealed class TileChangedAction(GridViewEventInfo viewEvent) : GridObjectAction(null, viewEvent)
{
    protected override void OnStart()
    {
        CompleteAnimation();
        if (m_viewEvent.m_tile is not { } tile)
            return;
        var type = m_viewEvent.m_tileHealth switch
        {
            1 => GridTile.Type.Mud1,
            > 1 => GridTile.Type.Mud2,
            _ => m_viewEvent.newGridTileType == GridTile.Type.Grass ? GridTile.Type.Grass : GridTile.Type.Normal,
        };
        Stage.RefreshTile(tile, type, () => Tell(tile, type));
    }

    private static void Tell(IGridTile tile, GridTile.Type type)
    {
        if (type is GridTile.Type.Grass or GridTile.Type.Mud2)
            EventManager.SendEvent(new TileViewChangedEvent { tileType = type, IsClearAll = tile.IsClearAll });
        else if (type == GridTile.Type.Normal)
            EventManager.SendEvent(new TileViewDestroyedEvent { tileType = GridTile.Type.Mud1, IsClearAll = tile.IsClearAll });
    }
}
