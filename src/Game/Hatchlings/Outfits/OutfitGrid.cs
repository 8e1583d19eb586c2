using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Three pedestals side by side; more than three stand in two rows.</summary>
public static class OutfitGrid
{
    public const int Columns = 3;

    private const float Gap = 20;
    private const float SingleRowUp = 10;

    /// <summary>Puts the pedestal with this number into the container, whose middle is the middle of the grid.</summary>
    public static OutfitPedestal Add(SceneObject container, Template template, int index, int count)
    {
        var pedestal = template.Copy<OutfitPedestal>(container);
        float step = pedestal.Rect.Width + Gap, half = (pedestal.Rect.Height + Gap) / 2;
        float up = count <= Columns ? SingleRowUp : index < Columns ? half : -half;
        pedestal.Rect.Anchor(0.5f, 0.5f).At(step * (index % Columns - 1), up);
        return pedestal;
    }
}
