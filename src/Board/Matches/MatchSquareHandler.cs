/*
 * Answers a match with a Hero4 and clears the token flag.
 */
namespace Plumora.Board;

public sealed class MatchSquareHandler() : HeroMatchHandler(TileObject.Type.Hero4, isColorPartyToken: false);
