namespace GameBT;

/// <summary>One child after the other, until one doesn't fail.</summary>
public class Selector(string name) : Composite(name)
{
    protected int m_index;

    protected override void OnInitialize() => m_index = 0;

    protected override Status Update() => Walk(ref m_index, Status.Failure);
}
