using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;

namespace Plumora.Bench;

internal sealed class PaceBench() : Command("pace", """
    pace [first] [last]   how long a player waits after each move before the next one, in the levels of the saga
    pace slow N           what the board plays in the longest wait of level N, tenth of a second by tenth of a second
    """)
{
    private const int MovesEach = 14;
    private const float LongestLevel = 150;

    public override int Run(string[] args)
    {
        bool isTelling = args is ["slow", _];
        int first = isTelling ? int.Parse(args[1]) : args.Length > 0 ? int.Parse(args[0]) : 1;
        Log.Sink = static (_, _) => { };
        int last = isTelling || args.Length == 1 ? first : args.Length > 1 ? int.Parse(args[1]) : int.MaxValue;
        Console.WriteLine($"{"level",-22} median longest");
        for (int number = first; number <= last; number++)
        {
            using var world = new World();
            world.Scenes.Register(LevelScene.Name, LevelScene.Build);
            GameManagers.Spawn();
            if (number > GameManager.Instance!.Levels.LocalLevelsCount)
                break;
            var (waits, told) = Play(world, number - 1, isTelling);
            if (waits.Count == 0)
                continue;
            Console.WriteLine($"{number,3} {GameManager.Instance.Levels.GetSagaLevelName(number - 1),-18} {waits.Order().ElementAt(waits.Count / 2),6:0.0} {waits.Max(),7:0.0}");
            if (isTelling)
                Console.WriteLine(told);
        }

        return 0;
    }

    private static (List<float> Waits, string Told) Play(World world, int index, bool isTelling)
    {
        LookRandom.Seed(1);
        GameManager.Instance!.PlayLevel(index);
        List<float> waits = [];
        float start = (float)world.Time.Time, moved = -1;
        int turns = 0;
        string longest = "";
        List<string> told = [];
        while (waits.Count < MovesEach && world.Time.Time - start < LongestLevel)
        {
            world.Step();
            if (LevelManager.Instance is not { m_gridView: { } view } level)
                continue;
            if (level.StateName is "LevelCompleted" or "LevelFailed")
                break;
            if (level.Get<GridInput>() is { useAutoPlay: false } input)
            {
                input.useAutoPlay = true;
                input.autoMoveDelay = 0;
            }

            float now = (float)world.Time.Time;
            if (moved >= 0 && view.IsReadyForGridInput)
            {
                waits.Add(now - moved);
                if (isTelling && waits[^1] >= waits.Max())
                    longest = string.Join('\n', told);
                moved = -1;
            }

            if (level.TurnCounter != turns)
            {
                turns = level.TurnCounter;
                moved = now;
                told.Clear();
            }

            if (isTelling && moved >= 0 && (int)(now * 10) != (int)((now - world.Time.Delta) * 10))
                told.Add($"{now - moved,5:0.0} {level.StateName} {view.StateName}\n{view.GetActionsInfo()}");
        }

        return (waits, longest);
    }
}
