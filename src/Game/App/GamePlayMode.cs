namespace Plumora.Game.App;

public enum GamePlayMode
{
    Saga = 0,
    Peak = 1,
    Event = 2,
    Dive = 3,
    Raid = 4,

    /// <summary>A level that was played before, from its log.</summary>
    Replay = 100,
}
