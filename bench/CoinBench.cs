using Plumora.Engine;

namespace Plumora.Bench;

internal sealed class CoinBench() : Command("coins", """
    coins [players]   what wins pay and outfits cost over 130 levels, and whether players wait for coins or for sewing tokens
    """)
{
    private const int Levels = 130;

    /// <summary>Neither coins nor tokens may be what is missing more than this many times as often as the other.</summary>
    private const double AllowedRatio = 1.6;

    private static readonly int[] s_stops = [5, 10, 23, 40, 70, 100, Levels];

    public override int Run(string[] args)
    {
        using var world = new World();
        int players = args.Length > 0 ? int.Parse(args[0]) : 200;
        var all = Enumerable.Range(0, players).Select(static seed => new CoinPlayer(seed)).ToList();
        Console.WriteLine("level  a win  coins  tokens  outfits  improvements");
        for (int level = 1; level <= Levels; level++)
        {
            foreach (var player in all)
                player.Win(level);
            if (s_stops.Contains(level))
            {
                Console.WriteLine($"{level,5}  {all.Average(static player => player.LastWin),5:0}  {all.Average(static player => player.Coins),5:0}  "
                    + $"{all.Average(static player => player.Tokens),6:0}  {all.Average(static player => player.OutfitsCount),7:0.0}  {all.Average(static player => player.Improvements),12:0.0}");
            }
        }

        double forCoins = all.Average(static player => player.WaitsForCoins), forTokens = all.Average(static player => player.WaitsForTokens);
        Console.WriteLine($"after {forCoins:0} of {Levels} levels coins were missing for the next wish, after {forTokens:0} sewing tokens");
        return Math.Max(forCoins, forTokens) <= AllowedRatio * Math.Min(forCoins, forTokens) ? 0 : 1;
    }
}
