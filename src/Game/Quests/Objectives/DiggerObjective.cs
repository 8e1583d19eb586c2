using System.Numerics;

namespace Plumora.Game.Quests;

/// <summary>Levels that each let the player dig once, and the field that they dig in.</summary>
public sealed class DiggerObjective : QuestCompleteLevelsObjective
{
    /// <summary>One bit for each cell that was dug.</summary>
    public long fieldBits;

    /// <summary>Which digs, counted from 0, bring a key, wherever one digs.</summary>
    public int[] keyLevels = [];

    public DiggerObjective()
    {
    }

    public DiggerObjective(QuestObjectiveType type, string[] levelNames)
        : base(type, levelNames)
    {
    }

    public static int CountBits(long value) => BitOperations.PopCount((ulong)value);

    public void DigHole(int idx) => fieldBits |= 1L << (idx % 64);

    public bool IsHoleDug(int idx) => (fieldBits & (1L << (idx % 64))) != 0;

    /// <summary>Digs that wait.</summary>
    public int ShovelsCount() => progress - CountBits(fieldBits);

    public int FoundKeysCount() => keyLevels.Count(dig => dig < progress && dig < CountBits(fieldBits));

    public int MaxKeysCount() => keyLevels.Length;
}
