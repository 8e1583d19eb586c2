namespace Plumora.Board;

/// <summary>What a player can do in a level, as its record numbers it.</summary>
public enum PlayoutInputEvents
{
    Unknown = 0,
    Move = 1,
    BuyMoves = 2,
    GetMovesFromAds = 3,
    UseBomb = 4,
    UseHammer = 5,
    UseColorRemover = 6,
}
