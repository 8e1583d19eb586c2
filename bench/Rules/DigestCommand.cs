using Plumora.Board;

namespace Plumora.Bench;

internal sealed class DigestCommand() : Command("digest", """
    digest [seeds] <level file, map or folder>...   one number for each level, made of everything that happens in many games of it
    digest wild [levels]                            the same for boards on which everything is mixed at random
      two builds of the rules that print the same play the same: use it before and after making them faster
    """)
{
    private const int LongestGame = 60;

    public override int Run(string[] args)
    {
        if (args is ["wild", ..])
        {
            int count = args.Length > 1 ? int.Parse(args[1]) : 1000;
            return Print(count, static i => Digest(i.ToString(), 1, () => WildLevel.Create(i)));
        }

        int seeds = args.Length > 0 && int.TryParse(args[0], out int wanted) ? wanted : 50;
        string[] files = [.. args.SelectMany(ListLevels)];
        if (files.Length == 0)
            return Misused();
        return Print(files.Length, i => Digest(Path.GetFileNameWithoutExtension(files[i]), seeds, () => LevelStore.Read(files[i])));
    }

    private static int Print(int count, Func<int, string> digest)
    {
        string[] lines = new string[count];
        Parallel.For(0, count, i => lines[i] = digest(i));
        Array.ForEach(lines, Console.WriteLine);
        return 0;
    }

    private static IEnumerable<string> ListLevels(string path) =>
        Directory.Exists(path)
            ? Directory.GetFiles(path, "*.json").Where(static file => !LevelStore.IsList(file)).Order(StringComparer.Ordinal)
            : File.Exists(path) ? [path] : [];

    private static string Digest(string name, int seeds, Func<Level> read)
    {
        Log.Sink = static (_, _) => { };
        ulong digest = 0;
        int turns = 0;
        for (int seed = 0; seed < seeds; seed++)
            digest = digest * 31 + Play(read(), seed, ref turns);
        return $"{name,-24} {digest:x16} {turns,6} turns";
    }

    private static ulong Play(Level level, int seed, ref int turns)
    {
        var chance = new Random(seed);
        var engine = new CrumbixGameLogic(level, level.data.width, level.data.height - level.data.gridFeederHeight, seed, isSquareMatchEnabled: seed % 5 != 4);
        using var digest = new GameDigest(engine);
        try
        {
            engine.Construct();
            engine.FinishTurn();
            digest.AddBoard();
            for (int i = 0; i < LongestGame && (engine.IsIdle || engine.ContinueFailedGame(5)); i++)
            {
                Move(engine, chance);
                engine.FinishTurn();
                digest.AddBoard();
                turns++;
            }
        }
        catch (Exception exception) when (exception is LevelException or InvalidOperationException)
        {
            foreach (char letter in exception.Message)
                digest.Add(letter);
        }

        engine.Dispose();
        return digest.Value;
    }

    /// <summary>Everything that a player can do: swaps that match and that don't, birds, boosters.</summary>
    private static void Move(CrumbixGameLogic engine, Random chance)
    {
        var cell = new IntVec2(chance.Next(engine.Grid.Width), chance.Next(engine.Grid.Height));
        switch (chance.Next(30))
        {
            case 0:
                engine.UseHammerPowerUp(cell);
                return;
            case 1:
                engine.UseColorRemoverPowerUp(cell);
                return;
            case 2 when engine.Grid.GetIsInteractive(cell.x, cell.y):
                engine.UsePowerUp(cell);
                return;
            case 3:
                engine.ApplyExtraPowerUps([TileObject.Type.Hero1, TileObject.Type.Hero4, TileObject.Type.Hero3], chance.Next(2) == 0, false);
                return;
            case < 8:
                TrySwapsAnywhere(engine, chance);
                return;
        }

        var birds = engine.Grid.AllHeroes;
        if (birds.Count > 0 && chance.Next(2) == 0)
        {
            var bird = birds[chance.Next(birds.Count)];
            var step = chance.Next(4) switch { 0 => IntVec2.Up, 1 => IntVec2.Right, 2 => IntVec2.Down, _ => IntVec2.Left };
            engine.TrySwitchObjects(bird.TileX, bird.TileY, bird.TileX + step.x, bird.TileY + step.y);
        }
        else if (engine.Suggestion is { } move)
        {
            engine.TrySwitchObjects(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX, move.SwitchSecondY);
        }
    }

    private static void TrySwapsAnywhere(CrumbixGameLogic engine, Random chance)
    {
        for (int i = 0; i < 50; i++)
        {
            int x = chance.Next(engine.Grid.Width), y = chance.Next(engine.Grid.Height);
            bool isRight = chance.Next(2) == 0;
            if (engine.TrySwitchObjects(x, y, isRight ? x + 1 : x, isRight ? y : y + 1))
                return;
        }
    }
}
