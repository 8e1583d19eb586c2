namespace Plumora.Engine;

/// <summary>Answers a recycling list's questions: how many rows, how long each, and what it looks like.</summary>
public interface IListSource
{
    int GetNumberOfCells(RecyclingList list);

    /// <summary>Height in units, or width in a list that scrolls sideways.</summary>
    float GetCellViewSize(RecyclingList list, int dataIndex);

    /// <summary>A view from <see cref="RecyclingList.TakeCell{T}"/>, filled for this row.</summary>
    CellView GetCellView(RecyclingList list, int dataIndex);
}
