using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>The view of a piece was made.</summary>
public sealed class TileObjectViewCreatedEvent
{
    public TileObject.Type tileObjectType;
    public bool IsClearAll;
    public bool IsInitialCreation;
}

/// <summary>A piece has left the board before the player's eyes.</summary>
public sealed class TileObjectViewDestroyedEvent
{
    public TileObject.Type tileObjectType;
    public bool wasInGoo;
    public bool IsClearAll;
    public bool wasInIce;
}

/// <summary>Ice that counts was broken, or a token piece was covered by goo.</summary>
public sealed class TileObjectViewChangedEvent
{
    public TileObject.Type tileObjectType;
    public bool isInGoo;
    public bool wasInIce;
    public bool IsClearAll;
}

/// <summary>A cell became grass or deep mud.</summary>
public sealed class TileViewChangedEvent
{
    public GridTile.Type tileType;
    public bool IsClearAll;
}

/// <summary>The mud of a cell is gone.</summary>
public sealed class TileViewDestroyedEvent
{
    public GridTile.Type tileType;
    public bool IsClearAll;
}

/// <summary>A hero that the level had placed took off.</summary>
public sealed class HeroLaunchedEvent
{
    public TileObject.Type tileObjectType;
}

/// <summary>A hero that counts for a goal has reached the strip above the board.</summary>
public sealed class HeroDisposedEvent
{
    public TileObject.Type tileObjectType;
}

/// <summary>The player did something that a record of the level needs.</summary>
public sealed class PlayerInputEvent
{
    public string name = "";
    public string descr = "";
    public IntVec2 pos1;
    public IntVec2 pos2;
    public PlayoutInputEvents playoutEvent;

    public override string ToString() => name + "   " + (descr.Length > 0 ? descr : $"{pos1}->{pos2}");
}
