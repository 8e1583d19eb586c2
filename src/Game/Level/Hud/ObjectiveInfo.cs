using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class ObjectiveInfo : Component
{
    public enum ObjectiveType
    {
        Enemies = 0,
        Matchable = 1,
        Mud = 2,
        RescueFish = 3,
        Goo = 4,
        Mushroom = 5,
        Flower = 6,
        Static = 7,
        Blocker = 8,
        Lava = 9,
        Ice = 10,
        ClearAll = 11,
        ColoredLava = 12,
        Hero = 13,
        Heroes = 14,
        GemblockMarble = 15,
        GemblockMarbleAll = 16,
        Grass = 17,
        Boss = 18,
        BombNest = 19,
    }

    public ObjectiveType m_type;
    public int m_currentValue;
    public TileObject.Type m_tileObjectType;

    public bool IsCompleted => m_currentValue == 0;
}
