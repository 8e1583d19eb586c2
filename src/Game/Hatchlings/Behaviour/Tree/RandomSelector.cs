using Plumora.Game.Framework;

namespace GameBT;

/// <summary>A selector that mixes its children each time it begins.</summary>
public sealed class RandomSelector(string name) : Selector(name)
{
    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_children.Shuffle();
    }
}
