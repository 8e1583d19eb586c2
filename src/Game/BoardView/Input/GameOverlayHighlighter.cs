using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Lifts chosen parts of its object above the dimming image, and puts them back.</summary>
public sealed class GameOverlayHighlighter : Component
{
    public List<RedererAndOffset> m_renderersWithOffset = [];

    private readonly List<HighlightNode> m_highlightNodes = [];

    public void SetLayer(string layer, int order)
    {
        foreach (var lifted in m_renderersWithOffset)
            Put(lifted.m_renderer, layer, order + lifted.m_offset);
    }

    public void ResetLayers()
    {
        foreach (var node in m_highlightNodes)
        {
            if (node.m_initialSortingLayerName is { } layer)
                Put(node.m_renderer, layer, node.m_initialSortingOrder);
            else if (node.m_renderer.Get<DrawLayer>() is { } lift)
                lift.Enabled = false;
        }
    }

    protected override void OnFirstRun()
    {
        foreach (var lifted in m_renderersWithOffset)
        {
            var own = lifted.m_renderer.Get<DrawLayer>();
            m_highlightNodes.Add(new HighlightNode(lifted.m_renderer, own?.Layer, own?.Order ?? 0));
        }
    }

    private static void Put(SceneObject renderer, string layer, int order)
    {
        var lift = renderer.GetOrAdd<DrawLayer>();
        lift.Enabled = true;
        lift.Layer = layer;
        lift.Order = order;
    }

    public sealed record RedererAndOffset(SceneObject m_renderer, int m_offset);

    /// <summary>Without a layer of its own, the part was drawn with whatever is above it.</summary>
    private sealed record HighlightNode(SceneObject m_renderer, string? m_initialSortingLayerName, int m_initialSortingOrder);
}
