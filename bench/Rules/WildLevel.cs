using Plumora.Board;

namespace Plumora.Bench;

/// <summary>Levels that nobody would make: any piece beside, below and above any other, on any ground.</summary>
internal static class WildLevel
{
    private const int Size = 9;

    private static readonly string[] s_pieces = [.. Enum.GetNames<TileObject.Type>().Except(["Empty", "Hammer", "StaticRandom"])];
    private static readonly string[] s_grounds = [.. Enum.GetNames<GridTile.Type>()];

    public static Level Create(int seed)
    {
        var chance = new Random(seed);
        double wildness = chance.NextDouble() * 0.4;
        string[] rows = [.. Enumerable.Range(0, Size).Select(_ => string.Join(' ', Enumerable.Range(0, Size).Select(_ => CreateCell(chance, wildness))))];
        var level = new Level { data = BoardText.Parse(string.Join('\n', rows)), assetName = $"wild{seed}" };
        if (chance.Next(2) == 0)
        {
            level.data.startPortals = [CreatePosition(chance), CreatePosition(chance)];
            level.data.endPortals = [CreatePosition(chance), CreatePosition(chance)];
        }

        var rules = level.levelParams;
        rules.turns = 30;
        rules.bossHP = 8;
        rules.tileObjectWeights =
            [.. Enumerable.Range(0, chance.Next(4, 7)).Select(static colour => new TileObjectWeight { tileObjectType = TileObject.Type.Matchable1 + colour, weight = 5 }),
            new TileObjectWeight { tileObjectType = Enum.Parse<TileObject.Type>(Pick(chance, s_pieces)), enabledOnStart = false }];
        rules.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = 1000 }];
        return level;
    }

    private static string CreateCell(Random chance, double wildness)
    {
        string ground = chance.NextDouble() < wildness / 2 ? $"{Pick(chance, s_grounds)}:" : "";
        string piece = chance.NextDouble() < wildness ? Pick(chance, s_pieces) : "?";
        return ground + piece + (chance.NextDouble() < wildness / 2 ? "+" + Pick(chance, s_pieces) : "");
    }

    private static string CreatePosition(Random chance) => $"{chance.Next(Size)},{chance.Next(Size)}";

    private static string Pick(Random chance, string[] names) => names[chance.Next(names.Length)];
}
