/*
 * Answers a match with a Hero1 that keeps the token flag.
 */
namespace Plumora.Board;

public sealed class Match4Handler() : HeroMatchHandler(TileObject.Type.Hero1);
