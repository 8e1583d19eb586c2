using System.Diagnostics;
using Lumet;
using Plumora.Backend.Web;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using Plumora.Game.Services;

namespace Plumora.Bench;

/// <summary>
/// The game with its server, in which all events run and somebody takes whatever these hold: it goes on wherever the last run was killed, and tells
/// at its end what the player has. Nothing is left to chance, so that is the same for everybody who has had each thing once.
/// </summary>
internal sealed class KilledEvening
{
    private const string ServerFolder = "server";
    private const string End = "That is all.";
    private const int LongestLife = 6000;
    private const int Levels = 90, RaidLevels = 12, MinutesOfEvents = 24 * 60;
    private const string Switched = "events are on";

    private readonly World m_world;

    private KilledEvening(World world) => m_world = world;

    private static GameClient Client => GameClient.Instance!;

    private static GameManager Game => GameManager.Instance!;

    private static PlayerRecords Player => PlayerState.Current;

    /// <summary>One evening is left alone. In those after it the game is killed, until that has happened often enough.</summary>
    public static int Compare(int runs, bool losesServer)
    {
        string expected = Live(0, false).Found;
        int kills = 0, losses = 0, evenings = 0, bad = 0;
        while (kills < runs)
        {
            var (found, killed, lost) = Live(runs - kills, losesServer);
            kills += killed;
            losses += lost;
            evenings++;
            if (found == expected)
                continue;
            bad++;
            Console.WriteLine($"evening {evenings}, killed {killed} times, ended with\n{found}instead of\n{expected}");
        }

        Console.WriteLine($"killed {kills} times with its server, whose folder was gone {losses} times: {evenings - bad} of {evenings} evenings ended with everything once");
        return bad > 0 ? 1 : 0;
    }

    /// <summary>After the last kill the evening goes on to its end.</summary>
    private static (string Found, int Kills, int Losses) Live(int mostKills, bool losesServer)
    {
        string home = Directory.CreateTempSubdirectory("plumora").FullName;
        int losses = 0;
        try
        {
            for (int kills = 0; ; kills++)
            {
                using var game = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["kill", "evening", home]) { RedirectStandardOutput = true })!;
                var end = kills < mostKills ? Task.Delay(Random.Shared.Next(LongestLife)).ContinueWith(_ => game.Kill(), TaskScheduler.Default) : Task.CompletedTask;
                string told = game.StandardOutput.ReadToEnd();
                end.Wait();
                game.WaitForExit();
                if (told.EndsWith(End, StringComparison.Ordinal))
                    return (told[..^End.Length], kills, losses);
                if (kills >= mostKills)
                    throw new InvalidOperationException("The evening broke off by itself");
                string server = Path.Combine(home, ServerFolder);
                if (!losesServer || Random.Shared.Next(4) > 0 || !Directory.Exists(server))
                    continue;
                Directory.Delete(server, recursive: true);
                losses++;
            }
        }
        finally
        {
            Directory.Delete(home, recursive: true);
        }
    }

    public static int Play(string folder)
    {
        Log.Sink = static (_, _) => { };
        using var world = new World();
        LaunchOptions.Set(["--cheats"]);
        world.Settings = new DeviceSettings(Path.Combine(folder, "settings.json"));
        world.Data = new DiskFiles(folder);
        world.Tokens = new TokenSafe(Path.Combine(folder, "tokens"), Path.Combine(folder, "tokens.key"));
        world.Web.Transport = new HttpTransport();
        var server = new GameServer(new ServerSettings
        {
            Folder = Path.Combine(folder, ServerFolder), HasCheats = true, ClientId = HatchConfig.ClientId, ClientSecret = HatchConfig.ClientSecret,
            Content = world.Content, Chance = new NoChance(),
        });
        Task.Run(server.Start).Wait();
        HatchConfig.HomeServer = Task.FromResult(server.Address);
        VornSDK.Server = server.Desk;
        GameManagers.Spawn();
        world.Step();
        new KilledEvening(world).TakeAll();
        return 0;
    }

    private void TakeAll()
    {
        WaitFor(static () => Hatch.Services is { IsLoggedIn: true, IsLoginInProgress: false });
        Sync();
        if (UserPrefs.Instance!.GetInt(Switched) == 0)
        {
            GameProgress.Instance!.SetLastLevelIndex(Math.Max(GameProgress.Instance.LastLevelIndex, 40));
            Sync();
            Ask(static done => Client.DebugSwitchEvents("all", "on", MinutesOfEvents, (error, _) => done(error)));
            UserPrefs.Instance.SetInt(Switched, 1);
        }

        while (TakeNext())
            m_world.Step();
        Sync();
        Console.WriteLine("events: " + string.Join(' ', Player.Events.Schedule.Select(static info => info.type).Order()));
        foreach (string line in Player.Items.Where(static item => item is not LivesInventoryItem)
            .Select(static item => $"{item.itemType} {item.stringId} {item.count}").Order(StringComparer.Ordinal))
        {
            Console.WriteLine(line);
        }

        Console.Write(End);
    }

    /// <summary>Answers false when nothing is left.</summary>
    private bool TakeNext()
    {
        if (Player.Bundles is [var bundle, ..])
            BundleClaims.Claim(bundle, "test");
        else if (GameProgress.Instance!.LastLevelIndex < Levels)
            WinLevel();
        else if (!TakeCard() && !TakeDive() && !TakeRaid() && !TakePass() && !TakeQuest())
            return false;
        Sync();
        return true;
    }

    private static void WinLevel()
    {
        Game.PrepareLevelToStart(isSafetyNetEnabled: true);
        Game.SetStreakForLevel(debug: false);
        Game.HandleLevelCompleted(100, 10, 12, 3, 3, skipPlayerStatusUpdate: false);
    }

    private bool TakeCard()
    {
        if (MiniEventManager.Instance!.BingoLogic is not { } card)
            return false;
        if (Array.Find(card.Info.rewards, reward => !reward.claimed && card.CanClaim(reward.pattern)) is { } shape)
            Ask(done => Client.ClaimBingoPattern((error, _) => done(error), shape.pattern));
        else if (!card.IsAllOpened && Player.First(Inventory.ItemTypes.BingoToken) is { count: > 0 })
            Ask(static done => Client.OpenBingoSlot((error, _) => done(error)));
        else
            return false;
        return true;
    }

    private bool TakeDive()
    {
        if (Player.Dive is not { grandChestClaimed: false } dive)
            return false;
        if (dive.GetUnclaimChest() is > 0 and var chest)
        {
            Ask(done => Client.HatchlingDiveClaimSmallChest(chest, (error, _) => done(error)));
        }
        else if (dive.IsClearAll)
        {
            Ask(static done => Client.HatchlingDiveClaimGrandChest((error, _) => done(error)));
        }
        else
        {
            Game.PrepareDiveLevelToStart(isSafetyNetEnabled: false);
            Game.SetStreakForLevel(debug: false);
            Game.HandleLevelCompleted(100, 0, 0, 0, 0, skipPlayerStatusUpdate: false);
        }

        return true;
    }

    private bool TakeRaid()
    {
        if (RaidLogic.Running is not { } raid)
            return false;
        if (raid.RaidLevelIndex < RaidLevels)
        {
            Game.PrepareRaidLevelToStart(isSafetyNetEnabled: false);
            Game.SetStreakForLevel(debug: false);
            Game.HandleLevelCompleted(100, 0, 0, 3, 0, skipPlayerStatusUpdate: false);
            return true;
        }

        int ware = Array.FindIndex(raid.GetListShopItem(), item => item.purchased < item.stock && raid.HasEnoughRaidToken(item.price));
        if (ware < 0)
            return false;
        Ask(done => Client.BuyRaidShopItem((error, _) => done(error), ware, 1));
        return true;
    }

    private bool TakePass()
    {
        if (BattlePassLogic.Running?.FirstUnclaimed is not { } step)
            return false;
        Ask(done => Client.BattlePassClaimMilestone(step, false, (error, _) => done(error)));
        return true;
    }

    /// <summary>Until the first challenge.</summary>
    private bool TakeQuest()
    {
        var quests = QuestManager.Instance!;
        if (quests.GetActiveCompleteLevelsQuest() is not { } quest || Player.Campaign is not { } campaign
            || Array.Find(campaign.items, item => item.questId == quest.uniqueId) is not { isChallenge: false })
        {
            return false;
        }

        bool isOver = false;
        if (quest is DiggerQuest { DiggerObjective: var dig } && dig.FoundKeysCount() < dig.MaxKeysCount() && dig.ShovelsCount() > 0)
        {
            int cell = Enumerable.Range(0, dig.count).First(cell => !dig.IsHoleDug(cell));
            quests.CompleteQuestPart(quest, new DiggerQuestPartCompleteData { cellIndexToDig = cell }, _ => isOver = true, () => isOver = true);
        }
        else if (quest is DiggerQuest { DiggerObjective: var found } ? found.FoundKeysCount() >= found.MaxKeysCount() : quest.CalculateIsCompleted())
        {
            quests.CompleteQuest(quest, _ => isOver = true, () => isOver = true);
        }
        else
        {
            Game.PrepareQuestLevelToStart(quest, isSafetyNetEnabled: true);
            Game.SetStreakForLevel(debug: false);
            quest.HandleFirstTurnCompleted();
            Game.HandleLevelCompleted(0, 0, 0, 0, 0, skipPlayerStatusUpdate: false);
            isOver = true;
        }

        WaitFor(() => isOver);
        return true;
    }

    private void Sync()
    {
        do
            Ask(static done => Client.PlayerStatus((error, _) => done(error), false, "bench"));
        while (Inventory.Instance!.OpHistory.Any());
    }

    private void Ask(Action<Action<GameRequestError>> send)
    {
        bool isOver = false;
        send(_ => isOver = true);
        WaitFor(() => isOver);
    }

    private void WaitFor(Func<bool> test)
    {
        for (var waited = Stopwatch.StartNew(); !test();)
        {
            if (waited.Elapsed.TotalSeconds > 60)
                throw new TimeoutException("The server doesn't answer");
            m_world.Step(0.005);
            Thread.Sleep(1);
        }
    }

    /// <summary>Whatever is drawn, it is the least and the first.</summary>
    private sealed class NoChance : Random
    {
        public override int Next() => 0;

        public override int Next(int maxValue) => 0;

        public override int Next(int minValue, int maxValue) => minValue;

        public override double NextDouble() => 0;

        protected override double Sample() => 0;
    }
}
