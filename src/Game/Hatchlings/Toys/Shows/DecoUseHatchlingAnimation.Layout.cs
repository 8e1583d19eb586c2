using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class DecoUseHatchlingAnimation
{
    /// <summary>For any decoration beside which one can do something.</summary>
    internal static void Build(SceneObject made, RoomToy toy)
    {
        made.AddActivityPoint(new Vector3(0, 0, -1));
        made.Add(new DecoUseHatchlingAnimation { m_animation = toy.AnimationOr("LOOP_DANCE2"), m_loopCount = (int)toy.Numbers.GetValueOrDefault("loops", 2) });
    }
}
