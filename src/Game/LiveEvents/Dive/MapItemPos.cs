using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// A piece of the way down with places for nodes, on which it winds from side to side. What begins at the left ends at the right when it
/// has as many slots as a segment, and the next one goes back.
/// </summary>
public sealed class MapItemPos : Component
{
    public const float Width = 1152;

    private const float Step = 230;
    private const float HalfWidth = 325;

    /// <summary>From one side to the other.</summary>
    private const int SlotsAcross = 5;

    private const int PearlsBetween = 4;
    private const float ChestDistance = 285;

    private readonly List<SceneObject> m_listPos = [];

    private bool m_isToTheLeft;

    /// <summary>In the order of the way.</summary>
    public IReadOnlyList<SceneObject> ListPos => m_listPos;

    public static Template MakeTemplate(int slots, bool isToTheLeft) => new(isToTheLeft ? "Right to left" : "Left to right", made =>
    {
        made.Sized(Width, slots * Step);
        var piece = made.Add(new MapItemPos { m_isToTheLeft = isToTheLeft });
        var pearls = made.AddBox("Pearls").Fill();
        for (int i = 0; i < slots * PearlsBetween; i++)
        {
            // A half one before the first node and behind the last, so that pieces join.
            float at = (i + 0.5f) / PearlsBetween - 0.5f;
            AddPearl(pearls, piece.PlaceOf(at), i);
        }

        for (int k = 0; k < slots; k++)
            piece.m_listPos.Add(piece.AddSlot(made, k));
    }, isRect: true);

    /// <summary>From the middle of the map to the right, and from its top downwards.</summary>
    public Vector2 GetMapPos(SceneObject slot, float parentY)
    {
        var place = slot.Rect;
        return new Vector2(
            Rect.Width * place.AnchorMin.X + place.AnchoredPosition.X + Rect.AnchoredPosition.X - Rect.Width * 0.5f,
            Rect.Height - Rect.Height * place.AnchorMin.Y - place.AnchoredPosition.Y + parentY);
    }

    /// <summary>Where the way leaves this piece, from its middle.</summary>
    public float EndX => PlaceOf(m_listPos.Count - 0.5f).X;

    internal static void AddPearl(SceneObject parent, Vector2 place, int number) =>
        parent.AddPicture("Pearl", "dive/pearl").Anchor(0.5f, 1).Sized(30, 30).At(place.X, place.Y).Object.Add(new Sway { Way = new Vector2(0, 5), Seconds = 3.4f, Phase = number * 0.13f });

    private static float Phase(float at) => MathF.PI * at / SlotsAcross;

    private Vector2 PlaceOf(float at) => new((m_isToTheLeft ? 1 : -1) * HalfWidth * MathF.Cos(Phase(at)), -(at + 0.5f) * Step);

    private SceneObject AddSlot(SceneObject made, int number)
    {
        var place = PlaceOf(number);
        var slot = made.AddBox("Slot " + number).Anchor(0.5f, 1).Sized(0, 0).At(place.X, place.Y);
        // Beside the way: before it crosses the middle there is room above it, afterwards below.
        var aside = new Vector2(-MathF.Sign(place.X) * ChestDistance, 70 * MathF.Sin(2 * Phase(number)));
        slot.AddBox("LinkPos").Sized(0, 0).At(aside.X * 0.47f, aside.Y * 0.47f).Transform.LocalAngle = MathF.Atan2(aside.Y, aside.X) * 180 / MathF.PI;
        slot.AddBox("ChestPos").Sized(0, 0).At(aside.X, aside.Y);
        return slot;
    }
}
