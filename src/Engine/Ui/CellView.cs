namespace Plumora.Engine;

/// <summary>One row of a recycling list. It is handed from one place to another, so whoever gives it out fills it anew.</summary>
public class CellView : Component
{
    /// <summary>Which of the source's rows it shows.</summary>
    public int DataIndex { get; internal set; } = -1;

    internal Template? Kind { get; set; }
}
