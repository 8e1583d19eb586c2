using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class SimBox
{
    internal static void BuildBench(SceneObject made, RoomToy toy)
    {
        made.AddPart("Bench", toy.Art("bench"));
        made.AddBody(new Vector3(0, 0.35f, 0.1f), new Vector3(2.8f, 0.7f, 0.5f));
        var box = made.Add(new SimBox { m_minUsageTime = 6 });
        box.m_slots = [.. new[] { -0.75f, 0, 0.75f }.Select(x => AddSeat(made, new Vector3(x, 0.78f, -0.05f), toy.AnimationOr("IDLE_SITTING")))];
    }

    internal static void BuildTrampoline(SceneObject made, RoomToy toy)
    {
        made.AddPart("Frame", toy.Art("trampoline"));
        var skin = made.AddPart("Skin", "toys/trampoline_skin", new Vector3(0, 0.58f, -0.01f));
        made.AddBody(new Vector3(0, 0.3f, 0.1f), new Vector3(2.3f, 0.6f, 0.9f));
        var seat = AddSeat(made, new Vector3(0, 0.6f, -0.05f), toy.AnimationOr("LOOP_TRAMPOLINE_JUMPING"));
        made.Add(new SimBox { m_minUsageTime = 5 }).m_slots = [seat];
        made.Add(new BouncySkin { Skin = skin.Object, Seat = seat });
    }

    private static SceneObject AddSeat(SceneObject made, Vector3 place, string animation)
    {
        var seat = new SceneObject("Seat", made);
        seat.Transform.LocalPosition = place;
        seat.Add(new DecoJumpHatchlingAnimation { m_animation = animation, m_deco = made.Get<Decoration>()! });
        return seat;
    }
}
