using System.Diagnostics;
using Plumora.Engine;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Bench;

internal sealed class PlayerBench() : Command("player", """
    player   how long the game takes to read, merge and save a player with many belongings, on a real disk
    """)
{
    private const int Items = 5000;
    private const int Operations = 500;
    private const double AllowedMs = 50;

    private readonly DeviceSettings m_settings = new();
    private string m_folder = "";

    public override int Run(string[] args)
    {
        Log.Sink = static (severity, line) =>
        {
            if (severity == LogSeverity.Error)
                Console.WriteLine(line);
        };
        m_folder = Directory.CreateTempSubdirectory("bench").FullName;
        try
        {
            Fill();
            var runs = Enumerable.Range(0, 70).Select(_ => Measure()).Skip(40).ToList();
            // A busy machine only ever adds time, so the quickest run is what the work takes.
            var (reading, merging, saving) = runs.MinBy(run => run.Reading + run.Merging + run.Saving);
            double all = reading + merging + saving;
            Console.WriteLine($"{Items} items, {Operations} operations: read {reading:0.0} ms, merge {merging:0.0} ms, save {saving:0.0} ms, all {all:0.0} ms");
            return all < AllowedMs ? 0 : 1;
        }
        finally
        {
            Directory.Delete(m_folder, recursive: true);
        }
    }

    private void Open() => _ = new World { Data = new DiskFiles(m_folder), Settings = m_settings };

    private void Fill()
    {
        Open();
        foreach (var template in PlayerState.Singletons)
            template.Make();
        var inventory = Inventory.Instance!;
        for (int i = 0; i < Items; i++)
            inventory.AddItem(i % 3 == 0 ? new LevelBoundInventoryItem("ExtraMoves", 3, "friend", i) : Inventory.NewOutfitItem("outfit" + i));
        for (int i = 0; i < Operations; i++)
        {
            inventory.ApplyOperation(i % 2 == 0
                ? new Inventory.OperationBuy(Inventory.NewOutfitItem("outfit" + i), 0, 1, ItemTypes.BirdCoin)
                : new Inventory.OperationLevel(true, i, 100, 0, null, null, 0, 0));
        }

        inventory.Save();
        UserPrefs.Instance!.Save();
    }

    private (double Reading, double Merging, double Saving) Measure()
    {
        Open();
        // What earlier runs left behind isn't this one's work.
        GC.Collect();
        var watch = Stopwatch.StartNew();
        PlayerState.Singletons[0].Make();
        UserPrefs.Instance!.HasString("Inventory");
        watch.Stop();
        foreach (var template in PlayerState.Singletons[1..^1])
            template.Make();
        watch.Start();
        PlayerState.Singletons[^1].Make();
        double reading = watch.Elapsed.TotalMilliseconds;
        var server = Records.ReadList<InventoryItemBase>(UserPrefs.Instance!.GetString("Inventory"));
        server.RemoveAt(server.Count / 2);
        watch.Restart();
        Inventory.Instance!.UpdateFromData(server, new HashSet<string>());
        double merging = watch.Elapsed.TotalMilliseconds;
        watch.Restart();
        UserPrefs.Instance!.Save();
        return (reading, merging, watch.Elapsed.TotalMilliseconds);
    }
}
