using System.Diagnostics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class AlbumBench() : Command("album", """
    album [576x1024]    how long the album's pages take to open for who owns everything: the first frames of each, first those that it has never shown, then known ones
    """)
{
    /// <summary>A page has to stand after the first two.</summary>
    private const int Frames = 4;

    private const int FramesBetweenPages = 90;

    private readonly List<double>[] m_unseen = [.. Enumerable.Range(0, Frames).Select(static _ => new List<double>())];
    private readonly List<double>[] m_seen = [.. Enumerable.Range(0, Frames).Select(static _ => new List<double>())];
    private double m_switching;
    private int m_page = -1;
    private int m_frame;

    public override int Run(string[] args)
    {
        System.Drawing.Size size = args.FirstOrDefault()?.Split('x') is [var width, var height] ? new(int.Parse(width), int.Parse(height)) : new(576, 1024);
        using var world = new World();
        using var window = new DesktopWindow(world, "Plumora bench", Start, size);
        window.FrameDone += (own, _) =>
        {
            if (!Step(own * 1000))
                window.Exit();
        };
        window.Run();
        Print("first seen", m_unseen);
        Print("seen again", m_seen);
        return 0;
    }

    private static void Start()
    {
        GameManagers.Spawn();
        foreach (var hatchling in IslandData.Instance!.m_hatchlingsData)
        {
            foreach (var outfit in hatchling.outfits)
                Inventory.Instance!.AddItem(new InventoryItemBase(Inventory.ItemTypes.Outfit, outfit.outfitId, 1) { level = 1 });
            Inventory.Instance!.AddHatchlingItem(hatchling.stringId, false)!.outfitId = hatchling.outfits[^1].outfitId;
        }

        PopupManager.Instance!.GetPopup<PopupHatchlingCollection>()!.Open(null, "ch12");
    }

    private bool Step(double milliseconds)
    {
        int rooms = Array.FindAll(GameManager.Instance!.m_rooms, static room => !room.IsSeasonal).Length;
        if (m_page >= 0 && m_frame < Frames)
            (m_page < rooms ? m_unseen : m_seen)[m_frame].Add(milliseconds + (m_frame == 0 ? m_switching : 0));
        if (++m_frame < FramesBetweenPages)
            return true;
        m_frame = 0;
        if (++m_page == 2 * rooms)
            return false;
        long start = Stopwatch.GetTimestamp();
        PopupManager.Instance!.GetPopup<PopupHatchlingCollection>()!.SwitchRoom(m_page % rooms);
        m_switching = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return true;
    }

    private static void Print(string what, List<double>[] frames)
    {
        for (int i = 0; i < Frames; i++)
            Console.WriteLine($"{what}, frame {i + 1}: {frames[i].Average():0.0} ms on average, {frames[i].Max():0.0} ms at most");
    }
}
