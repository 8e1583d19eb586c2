using System.Diagnostics;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Bench;

internal sealed class KillBench() : Command("kill", """
    kill [runs]          kills the game again and again, spoils its files, and tells whether the same player comes back with all but the last second
    kill events [runs]   kills the game and its server while all events run, and tells whether whoever goes on finds everything in them once
    kill lost [runs]     the same, and now and then the server's folder is gone
    """)
{
    private const string Player = "player";
    private const double MostLost = 1;

    private enum Mischief
    {
        None,
        DamagedPlayer,
        HalfPlayer,
        MissingPlayer,
        DamagedSettings,
        MissingSettings,
        BusyPlayer,
        BusySettings,
        SecondWindow,
    }

    public override int Run(string[] args)
    {
        if (args is ["play", var folder])
            return Play(folder);
        if (args is ["evening", var evening])
            return KilledEvening.Play(evening);
        if (args is ["events" or "lost", ..])
            return KilledEvening.Compare(args is [_, var kills] ? int.Parse(kills, CultureInfo.InvariantCulture) : 100, args[0] == "lost");
        int runs = args is [var count] ? int.Parse(count, CultureInfo.InvariantCulture) : 90;
        string home = Directory.CreateTempSubdirectory("plumora").FullName;
        int bad = 0;
        double mostLost = 0;
        string player = "";
        var (before, mischief) = (new Life("", 0, []), Mischief.None);
        try
        {
            for (int run = 0; run < runs; run++)
            {
                using var busy = Spoil(home, player, mischief);
                var life = Live(home, isCrowded: mischief == Mischief.SecondWindow);
                double lost = before.SecondsAfter(life.Start);
                mostLost = Math.Max(mostLost, lost);
                if (run > 0 && (life.Player != player || lost > MostLost))
                {
                    bad++;
                    Console.WriteLine($"run {run} after {mischief}: {player} became {life.Player}, {lost:0.00} s were lost");
                }

                (player, before) = (life.Player, life);
                mischief = (Mischief)(run % Enum.GetValues<Mischief>().Length);
            }
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }

        Console.WriteLine($"killed {runs} times: {runs - bad} came back whole, at most {mostLost:0.00} s were lost");
        return bad > 0 ? 1 : 0;
    }

    /// <summary>The game without its window, in a hurry to change something in every frame.</summary>
    private static int Play(string folder)
    {
        Log.Sink = static (_, _) => { };
        using var held = new FolderLock();
        using var world = new World();
        if (!held.Take(folder))
        {
            Console.WriteLine("taken");
            return 0;
        }

        LaunchOptions.Set(["--offline"]);
        world.Settings = new DeviceSettings(Path.Combine(folder, "settings.json"));
        world.Data = new DiskFiles(folder);
        GameManagers.Spawn();
        world.Step();
        var prefs = UserPrefs.Instance!;
        int steps = prefs.GetInt("steps");
        Console.WriteLine($"{Player} {UserPrefs.CurrentUserId} {steps}");
        while (true)
        {
            prefs.SetInt("steps", ++steps);
            world.Step();
            Console.WriteLine(steps);
            Thread.Sleep(10);
        }
    }

    private static Process Start(string home) =>
        Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["kill", "play", home]) { RedirectStandardOutput = true })!;

    private static Life Live(string home, bool isCrowded)
    {
        using var game = Start(home);
        string[] first = game.StandardOutput.ReadLine()!.Split(' ');
        if (isCrowded)
        {
            using var second = Start(home);
            if (second.StandardOutput.ReadLine() != "taken")
                throw new InvalidOperationException("two windows play as one player");
            second.WaitForExit();
        }

        var steps = new List<(int Step, long Time)>();
        var end = Task.Delay(Random.Shared.Next(1800)).ContinueWith(_ => game.Kill(), TaskScheduler.Default);
        while (game.StandardOutput.ReadLine() is { } line)
        {
            if (int.TryParse(line, out int step))
                steps.Add((step, Stopwatch.GetTimestamp()));
        }

        end.Wait();
        game.WaitForExit();
        return new Life(first[1], int.Parse(first[2], CultureInfo.InvariantCulture), steps);
    }

    private static FileStream? Spoil(string home, string player, Mischief mischief)
    {
        string settings = Path.Combine(home, "settings.json");
        string saved = Directory.GetFiles(home, UserPrefs.PrefsFileName, SearchOption.AllDirectories).FirstOrDefault() ?? "";
        if (player.Length == 0 || saved.Length == 0)
            return null;
        switch (mischief)
        {
            case Mischief.DamagedPlayer:
                File.WriteAllBytes(saved, [.. File.ReadAllBytes(saved).Select(static (value, i) => i > 20 ? (byte)(value ^ 85) : value)]);
                break;
            case Mischief.HalfPlayer:
                File.WriteAllBytes(saved, File.ReadAllBytes(saved)[..40]);
                break;
            case Mischief.MissingPlayer:
                File.Delete(saved);
                break;
            case Mischief.DamagedSettings:
                File.WriteAllText(settings, "{\"Last");
                break;
            case Mischief.MissingSettings:
                File.Delete(settings);
                break;
            case Mischief.BusyPlayer or Mischief.BusySettings:
                var busy = new FileStream(mischief == Mischief.BusyPlayer ? saved : settings, FileMode.Open, FileAccess.Read, FileShare.None);
                Task.Delay(900).ContinueWith(_ => busy.Dispose(), TaskScheduler.Default);
                return busy;
        }

        return null;
    }

    /// <summary>What one run of the game began with, and when it made which step.</summary>
    private sealed record Life(string Player, int Start, List<(int Step, long Time)> Steps)
    {
        /// <summary>From the last step that the next run still knew until the end.</summary>
        public double SecondsAfter(int kept) =>
            Steps.FindIndex(made => made.Step > kept) is >= 0 and var lost ? Stopwatch.GetElapsedTime(Steps[lost].Time, Steps[^1].Time).TotalSeconds : 0;
    }
}
