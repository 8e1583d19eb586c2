using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>A hero in the chain that a launch sets off. Two are equal when they name the same hero.</summary>
public readonly struct HeroHighlight(HeroTileObject hero, IntVec2 hitDir, bool isStart, int launchDirs) : IEquatable<HeroHighlight>
{
    public readonly HeroTileObject hero = hero;

    /// <summary>Where it was launched or hit.</summary>
    public readonly IntVec2 hitDir = hitDir;

    /// <summary>The one that the player aims.</summary>
    public readonly bool isStart = isStart;

    /// <summary>The directions in which it flies.</summary>
    public readonly int launchDirs = launchDirs;

    public bool Equals(HeroHighlight other) => hero == other.hero;
    public override bool Equals(object? obj) => obj is HeroHighlight other && Equals(other);
    public override int GetHashCode() => hero.GetHashCode();

    public override string ToString() =>
        $"{hero.TileObjectType}({hitDir}) isStart={isStart} pos=({hero.TilePosition()})";
}
