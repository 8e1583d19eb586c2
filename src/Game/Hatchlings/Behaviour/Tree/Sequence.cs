namespace GameBT;

/// <summary>One child after the other, until one fails.</summary>
public sealed class Sequence(string name) : Composite(name)
{
    private int m_index;

    protected override void OnInitialize() => m_index = 0;

    protected override Status Update() => Walk(ref m_index, Status.Success);
}
