using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A finger trembles over more pixels where they are smaller: the threshold of a drag is meant for 96 of them an inch.</summary>
public sealed class AdjustDragThreshold : Component
{
    private const float UsualDpi = 96;

    protected override void OnFirstRun()
    {
        var router = PointerRouter.Current;
        router.DragThreshold = MathF.Round(World.Screen.DotsPerInch * router.DragThreshold / UsualDpi);
    }
}
