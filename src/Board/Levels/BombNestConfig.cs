namespace Plumora.Board;

/// <summary>A nest of the level and the colours of its eggs, for whoever shows it.</summary>
public sealed record BombNestConfig(string Position, IReadOnlyList<TileObject.Type> EggsColors);
