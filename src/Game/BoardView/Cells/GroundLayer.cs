using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>The ground under the whole board.</summary>
public sealed class GroundLayer : Component
{
    public enum GroundTileType
    {
        None = 0,
        CenterFill = 1,
        DownCenter = 2,
        DownLeft = 3,
        DownRight = 4,
        DownSingle = 5,
        Single = 6,
        TopLeft = 7,
        TopRight = 8,
        TopCenter = 9,
        SingleLeft = 10,
        SingleRight = 11,
    }

    public enum GroundTileCornerType
    {
        None = 0,
        LeftDown = 1,
        LeftUp = 2,
        RightDown = 3,
        RightUp = 4,
    }

    public Template? m_groundTileTemplate;

    public void CreateGround() => throw new NotImplementedException();
    public void DestroyGround() => throw new NotImplementedException();
}
