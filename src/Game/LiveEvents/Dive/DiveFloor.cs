using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The bottom of the cave, and the last steps of the way to the chest that stands there.</summary>
public sealed class DiveFloor : Component
{
    private const float LastSteps = 4;
    private const float SandWidth = 3400;

    private SceneObject m_pearls = null!;
    private float m_chestHeight;

    public static DiveFloor AddTo(SceneObject content, float chestHeight)
    {
        var made = content.AddBox("Bottom").Anchor(0.5f, 0).Pivot(0.5f, 0).Sized(MapItemPos.Width, 700);
        // A wide window sees past its ends, where its mirror image goes on without a step.
        foreach (int side in (int[])[-1, 1, 0])
            made.AddPicture("Sand", "dive/floor").Anchor(0.5f, 0).Pivot(0.5f, 0).At(side * (SandWidth - 4), 0).FlipX = side != 0;
        var floor = made.Add(new DiveFloor { m_chestHeight = chestHeight });
        floor.m_pearls = made.AddBox("Pearls").Fill();
        return floor;
    }

    public void LeadFrom(MapItemPos lastPiece)
    {
        m_pearls.DestroyAllChildren(immediately: true);
        var from = new Vector2(lastPiece.EndX, 0);
        var to = new Vector2(0, m_chestHeight + 90 - Rect.Height);
        for (int i = 0; i < LastSteps; i++)
            MapItemPos.AddPearl(m_pearls, Vector2.Lerp(from, to, (i + 0.4f) / LastSteps), i);
    }
}
