using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Rows of any number and of several kinds in a scroll view, of which only the visible ones exist. Positions are units from
/// the list's beginning. It asks its source when it is reloaded and whenever a row comes into view.
/// </summary>
public sealed class RecyclingList : Arranger
{
    private readonly List<CellView> m_cells = [];
    private readonly Dictionary<Template, Stack<CellView>> m_spare = [];
    private float[] m_begins = [0];
    private int m_count;
    private int m_first;

    public IListSource? Source { get; set; }

    public ScrollView ScrollView => field ??= Get<ScrollView>()!;

    public float Spacing { get; set; }

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get; set; }

    /// <summary>The rows that are in view now, in their order.</summary>
    public IReadOnlyList<CellView> Cells => m_cells;

    /// <summary>Units of the list that are in view at once.</summary>
    public float VisibleSize => Along(ScrollView.Rect.Size);

    /// <summary>Where the view begins. Setting it stops every movement.</summary>
    public float ScrollPosition
    {
        get => ScrollView.Offset;
        set => ScrollView.JumpToOffset(value);
    }

    private bool IsHorizontal => ScrollView.IsHorizontal;

    /// <summary>Asks the source for everything anew and stands at this position.</summary>
    public void ReloadData(float scrollPosition = 0)
    {
        PutAway(0, m_cells.Count);
        Measure();
        ScrollView.JumpToOffset(scrollPosition);
        ShowVisible();
    }

    /// <summary>The position at which a row begins, whether or not it is in view.</summary>
    public float GetScrollPositionForCell(int dataIndex) => m_begins[Math.Clamp(dataIndex, 0, m_count)];

    /// <summary>The row's view, or none when it is out of sight.</summary>
    public CellView? GetCellViewAt(int dataIndex)
    {
        int place = dataIndex - m_first;
        return place >= 0 && place < m_cells.Count ? m_cells[place] : null;
    }

    /// <summary>
    /// Brings a row into view, at once or in this many seconds of game time. The point at a share of the row's length
    /// (0 its beginning, 1 its end) comes to stand at a share of the view's. Whatever else moves the list ends the jump silently.
    /// </summary>
    public void JumpToDataIndex(
        int dataIndex, float viewShare = 0, float cellShare = 0, bool useSpacing = true,
        Ease ease = Ease.InOutCubic, float seconds = 0, Action? completed = null)
    {
        float begin = GetScrollPositionForCell(dataIndex);
        float length = GetScrollPositionForCell(dataIndex + 1) - begin - (useSpacing ? 0 : Spacing);
        float position = begin + cellShare * length - viewShare * VisibleSize;
        if (seconds > 0)
        {
            ScrollView.ScrollToOffset(position, seconds).SetEase(ease).SetRealTime(false).OnComplete(completed);
            return;
        }

        ScrollPosition = position;
        completed?.Invoke();
    }

    /// <summary>A view of this kind for the source to fill: one that is out of sight, or a new one.</summary>
    public T TakeCell<T>(Template kind) where T : CellView
    {
        if (m_spare.TryGetValue(kind, out var spare) && spare.TryPop(out var used))
        {
            used.Object.SetActive(true);
            return (T)used;
        }

        var made = kind.Copy<T>(ScrollView.Content.Object);
        made.Kind = kind;
        return made;
    }

    protected internal override void OnCreate() => ScrollView.Scrolled += ShowVisible;

    protected internal override void OnDestroyed() => ScrollView.Scrolled -= ShowVisible;

    protected override int ReadState() => Rect.Size.GetHashCode();

    protected override void Arrange() => ShowVisible();

    private void Measure()
    {
        m_count = Source?.GetNumberOfCells(this) ?? 0;
        if (m_begins.Length <= m_count)
            m_begins = new float[Math.Max(m_count + 1, m_begins.Length * 2)];
        float at = IsHorizontal ? Padding.X : Padding.W;
        for (int i = 0; i < m_count; i++)
        {
            m_begins[i] = at;
            at += Source!.GetCellViewSize(this, i) + Spacing;
        }

        m_begins[m_count] = at;
        float length = at - (m_count > 0 ? Spacing : 0) + (IsHorizontal ? Padding.Z : Padding.Y);
        var content = ScrollView.Content;
        content.SizeDelta = IsHorizontal ? content.SizeDelta with { X = length } : content.SizeDelta with { Y = length };
    }

    private void ShowVisible()
    {
        if (Source == null)
            return;
        int first = FindAt(ScrollPosition);
        int end = first;
        while (end < m_count && m_begins[end] < ScrollPosition + VisibleSize)
            end++;
        Show(first, end);
    }

    private void Show(int first, int end)
    {
        int last = m_first + m_cells.Count;
        if (m_cells.Count == 0 || first >= last || end <= m_first)
        {
            PutAway(0, m_cells.Count);
            m_first = first;
        }
        else
        {
            PutAway(Math.Max(0, end - m_first), m_cells.Count);
            PutAway(0, Math.Max(0, first - m_first));
        }

        while (m_first > first)
        {
            Add(m_first - 1, 0);
            m_first--;
        }

        while (m_first + m_cells.Count < end)
            Add(m_first + m_cells.Count, m_cells.Count);
    }

    private void Add(int dataIndex, int place)
    {
        var cell = Source!.GetCellView(this, dataIndex);
        cell.DataIndex = dataIndex;
        m_cells.Insert(place, cell);
        cell.Object.SiblingIndex = place;
        float begin = m_begins[dataIndex], size = m_begins[dataIndex + 1] - begin - Spacing;
        if (IsHorizontal)
            cell.Rect.Span(0, 0, 0, 1, begin, Padding.Y, -begin - size, Padding.W);
        else
            cell.Rect.Span(0, 1, 1, 1, Padding.X, -begin - size, Padding.Z, begin);
    }

    private void PutAway(int from, int end)
    {
        for (int i = from; i < end; i++)
        {
            var cell = m_cells[i];
            cell.DataIndex = -1;
            if (!cell.IsAlive)
                continue;
            cell.Object.SetActive(false);
            cell.Object.MakeLast();
            if (!m_spare.TryGetValue(cell.Kind!, out var spare))
                m_spare[cell.Kind!] = spare = new Stack<CellView>();
            spare.Push(cell);
        }

        if (end <= from)
            return;
        m_cells.RemoveRange(from, end - from);
        if (from == 0)
            m_first += end;
    }

    /// <summary>The row that a position falls into, its spacing included.</summary>
    private int FindAt(float position)
    {
        int found = Array.BinarySearch(m_begins, 0, m_count, position);
        return Math.Max(0, found >= 0 ? found : ~found - 1);
    }

    private float Along(Vector2 size) => IsHorizontal ? size.X : size.Y;
}
