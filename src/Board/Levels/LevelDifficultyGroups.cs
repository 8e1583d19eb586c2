namespace Plumora.Board;

/// <summary>Screens mark the last two only: <see cref="Extreme"/> as hard, <see cref="Nightmare"/> as extreme.</summary>
public enum LevelDifficultyGroups
{
    VeryEasy = 0,
    Easy = 1,
    Average = 2,
    Tough = 3,
    Hard = 4,
    Extreme = 5,
    Nightmare = 6,
}
