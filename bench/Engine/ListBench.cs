using System.Diagnostics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>A leaderboard of 10,000 rows that is scrolled from top to bottom.</summary>
internal sealed class ListBench() : Command("list", """
    list            time and bytes of each frame while 10,000 rows scroll past
    """), IListSource
{
    private const int Frames = 3000;

    private static readonly Template s_row = new("Row", made =>
    {
        var row = made.Add(new Row());
        made.AddPicture("Back", "ui/panel").Fill();
        row.Player = made.AddLabel("Name", "", 44).Fill(160, 0, 160, 0);
        made.AddButton("Gift", "icons/gear").Sized(100, 100).Anchor(1, 0.5f).At(-80, 0);
        made.Add(new OpacityGroup());
    }, isRect: true);

    private readonly string[] m_names = [.. Enumerable.Range(0, 10_000).Select(i => "Nr " + i % 50)];

    public override int Run(string[] args)
    {
        using var world = new World();
        var list = Canvas.Make("Canvas").AddList("List", spacing: 10).Fill(40, 100, 40, 100);
        list.Source = this;
        long start = Stopwatch.GetTimestamp();
        list.ReloadData();
        Console.WriteLine($"reload {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.00} ms");
        var shapes = new DrawList();
        var frames = new List<double>(Frames);
        long bytes = 0;
        for (int i = -Frames; i < Frames; i++)
        {
            if (i == 0)
                bytes = GC.GetAllocatedBytesForCurrentThread();
            start = Stopwatch.GetTimestamp();
            list.ScrollView.Offset = (i + Frames) % Frames * (list.ScrollView.Range / Frames);
            world.Step();
            shapes.Build(world);
            if (i >= 0)
                frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        FrameTimes.Print("steps, layout and draw list", frames);
        Console.WriteLine($"rows made {list.ScrollView.Content.Object.Children.Count}, bytes a frame {bytes / Frames}");
        return 0;
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => m_names.Length;

    float IListSource.GetCellViewSize(RecyclingList list, int dataIndex) => 170;

    CellView IListSource.GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.TakeCell<Row>(s_row);
        row.Player.Text = m_names[dataIndex];
        return row;
    }

    private sealed class Row : CellView
    {
        public Label Player = null!;
    }
}
