using Plumora.Engine;

namespace Plumora.Game.Framework;

public enum GameEventTypes
{
    NotUsed = 0,
    HatchlingJumpedOn = 1,
    DecoLoaded = 2,
    DecoFirstPlaced = 3,
    DecoClicked = 4,
    DecoUsed = 5,
    HatchlingJumpedOff = 6,
    FruitSpawned = 7,
    DecoUseAbort = 8,
}

/// <summary>Something happened in a room, for whatever stands there to react to.</summary>
public sealed record GameEvent(GameEventTypes type, SceneObject? target, SceneObject? sender);
