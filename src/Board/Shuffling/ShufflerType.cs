namespace Plumora.Board;

/// <summary>How a reshuffle places the moves it guarantees.</summary>
public enum ShufflerType
{
    Random = 0,
    Clever = 1,
}
