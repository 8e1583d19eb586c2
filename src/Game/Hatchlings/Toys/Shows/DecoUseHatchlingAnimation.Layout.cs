using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

public sealed partial class DecoUseHatchlingAnimation
{
    /// <summary>For any decoration beside which one can do something.</summary>
    internal static void Build(SceneObject made, ToyData toy)
    {
        made.AddActivityPoint(new Vector3(0, 0, -1));
        made.Add(new DecoUseHatchlingAnimation { m_animation = toy.Animation ?? "LOOP_DANCE2", m_loopCount = toy.Loops });
    }
}
