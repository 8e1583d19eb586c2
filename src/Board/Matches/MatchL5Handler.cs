/*
 * Answers a match with a Hero3 that keeps the token flag.
 */
namespace Plumora.Board;

public sealed class MatchL5Handler() : HeroMatchHandler(TileObject.Type.Hero3);
