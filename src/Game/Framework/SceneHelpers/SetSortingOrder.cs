using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Where its object is drawn among the others.</summary>
public sealed class SetSortingOrder : Component
{
    public string m_sortingLayer = "Default";
    public int m_sortingOrder;

    protected override void OnCreate()
    {
        var layer = Object.GetOrAdd<DrawLayer>();
        (layer.Layer, layer.Order) = (m_sortingLayer, m_sortingOrder);
    }
}
