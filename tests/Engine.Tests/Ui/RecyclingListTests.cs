using System.Numerics;

namespace Plumora.Engine;

public sealed class RecyclingListTests : InterfaceStage, IListSource
{
    private const int Rows = 10_000;

    private static readonly Template s_row = new("Row", row => row.Add<Row>(), isRect: true);
    private static readonly Template s_ownRow = new("Own row", row => row.Add<Row>(), isRect: true);

    private readonly RecyclingList m_list;
    private int m_ownRow = 5;
    private int m_made;

    public RecyclingListTests()
    {
        m_list = m_canvas.AddList("List", spacing: 10, padding: new Vector4(20, 40, 20, 30)).Sized(600, 1000);
        m_list.Source = this;
        m_list.ReloadData();
    }

    int IListSource.GetNumberOfCells(RecyclingList list) => Rows;

    float IListSource.GetCellViewSize(RecyclingList list, int dataIndex) => dataIndex == m_ownRow ? 190 : 170;

    CellView IListSource.GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.TakeCell<Row>(dataIndex == m_ownRow ? s_ownRow : s_row);
        m_made += row.Text == null ? 1 : 0;
        row.Text = "Nr " + dataIndex;
        return row;
    }

    [Fact]
    public void Only_visible_rows_exist_and_each_shows_its_own_place()
    {
        Assert.Equal(["Nr 0", "Nr 1", "Nr 2", "Nr 3", "Nr 4", "Nr 5"], Texts());
        Assert.Equal((30, 930, 1130), (Begin(0), Begin(5), Begin(6)));
        Assert.Equal(new Vector2(560, 190), m_list.GetCellViewAt(5)!.Rect.Size);
        Assert.Equal(500 - 930 - 95, m_list.GetCellViewAt(5)!.Transform.Position.Y * 100 + m_list.ScrollPosition, 0.1f);

        for (int i = 0; i < 400; i++)
        {
            m_list.ScrollPosition += i < 200 ? 77 : -77;
            AssertWhole();
        }

        Assert.Equal(0, m_list.ScrollPosition);
        Assert.True(m_made < 10, $"{m_made} rows were made");
        Assert.Null(m_list.GetCellViewAt(6));
        Assert.Null(m_list.GetCellViewAt(-1));
    }

    [Fact]
    public void Jumps_reloads_and_a_new_size_keep_what_is_asked_for_in_view()
    {
        m_list.JumpToDataIndex(5000);
        Assert.Equal(Begin(5000), m_list.ScrollPosition);
        Assert.Equal("Nr 5000", Texts()[0]);
        AssertWhole();

        bool hasArrived = false;
        m_list.JumpToDataIndex(5010, viewShare: 0.025f, cellShare: 1, useSpacing: false, seconds: 1, completed: () => hasArrived = true);
        m_world.StepSeconds(0.5);
        Assert.InRange(m_list.ScrollPosition, Begin(5001), Begin(5009));
        Assert.False(hasArrived);
        m_world.StepSeconds(0.6);
        Assert.True(hasArrived);
        Assert.Equal(Begin(5010) + 170 - 25, m_list.ScrollPosition, 0.5f);

        // The taken row stays where it is on the screen while the rows are made anew.
        float offset = Begin(5012) - m_list.ScrollPosition;
        m_ownRow = 5012;
        m_list.ReloadData();
        m_list.ScrollPosition = Begin(5012) - offset;
        Assert.Equal(offset, Begin(5012) - m_list.ScrollPosition, 0.5f);
        AssertWhole();

        m_list.JumpToDataIndex(Rows - 1);
        Assert.Equal(m_list.ScrollView.Range, m_list.ScrollPosition);
        Assert.Equal("Nr 9999", Texts()[^1]);
        m_list.Sized(600, 1500);
        m_world.Step();
        AssertWhole();
    }

    [Fact]
    public void Sideways_it_is_the_same()
    {
        m_list.Object.SetActive(false);
        var track = m_canvas.AddList("Track", spacing: 10, isHorizontal: true).Sized(600, 300);
        track.Source = this;
        track.ReloadData(360);
        Assert.Equal(["Nr 2", "Nr 3", "Nr 4", "Nr 5"], track.Cells.Cast<Row>().Select(row => row.Text));
        Assert.Equal(new Vector2(170, 300), track.Cells[0].Rect.Size);
        Assert.Equal(-300 + 85, track.Cells[0].Transform.Position.X * 100, 0.1f);
    }

    private float Begin(int row) => m_list.GetScrollPositionForCell(row);

    private List<string?> Texts() => [.. m_list.Cells.Select(cell => ((Row)cell).Text)];

    /// <summary>Every visible place has its row, in order, and nothing else is shown.</summary>
    private void AssertWhole()
    {
        float top = m_list.ScrollPosition, bottom = top + m_list.VisibleSize;
        Assert.All(m_list.Cells, cell => Assert.Equal("Nr " + cell.DataIndex, ((Row)cell).Text));
        Assert.True(Begin(m_list.Cells[0].DataIndex) <= Math.Max(top, 30));
        Assert.True(m_list.Cells[^1].DataIndex == Rows - 1 || Begin(m_list.Cells[^1].DataIndex + 1) >= bottom);
        var shown = m_list.ScrollView.Content.Object.Children.Where(row => row.IsActive).Select(row => row.Get<Row>()!.DataIndex);
        Assert.Equal(Enumerable.Range(m_list.Cells[0].DataIndex, m_list.Cells.Count), shown);
    }

    private sealed class Row : CellView
    {
        public string? Text;
    }
}
