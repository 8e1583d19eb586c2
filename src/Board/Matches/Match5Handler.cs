/*
 * Answers a match with a Hero2 that keeps the token flag.
 */
namespace Plumora.Board;

public sealed class Match5Handler() : HeroMatchHandler(TileObject.Type.Hero2);
