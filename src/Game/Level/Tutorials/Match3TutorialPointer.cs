using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

/// <summary>A finger that shows a move on the board, or the way from a button to it. Its clips carry the motion.</summary>
public sealed class Match3TutorialPointer : Component
{
    private const string PlainClip = "PointerNoAnim";
    private const float SlideSeconds = 2;

    private static readonly string[] m_animNames =
    [
        "PointerDragRight", "PointerDragLeft", "PointerDragUp", "PointerDragDown",
        "PointerSwipeRight", "PointerSwipeLeft", "PointerSwipeUp", "PointerSwipeDown",
    ];

    private Animator m_animation = null!;

    public enum MoveType
    {
        DragMove = 0,
        DragHold = 1,
        DragNoArrow = 2,
    }

    public static Match3TutorialPointer Make()
    {
        var made = new SceneObject("Pointer");
        made.Add(new DrawLayer { Layer = "Interface", Order = 5 });
        made.Add(new Animator()).Load("pointer");
        made.AddSprite("Touch", "effects/ring", default, 0.5f);
        // The tip of the finger lies in the middle, which is what moves and turns.
        made.AddPart("Hand").AddSprite("Finger", "icons/hand", new Vector2(0.11f, -0.54f), 1.75f);
        return made.Add<Match3TutorialPointer>();
    }

    public void Move(MoveType style, Vector3 start, Vector3 end)
    {
        Object.StopTweens();
        Transform.Position = start with { Z = 0 };
        if (style == MoveType.DragNoArrow)
        {
            m_animation.Play(PlainClip);
            Object.Move(end with { Z = 0 }, SlideSeconds).SetEase(Ease.InOutQuad).SetRepeats(-1);
            return;
        }

        int way = end.Y == start.Y ? (end.X > start.X ? 0 : 1) : end.Y > start.Y ? 2 : 3;
        m_animation.Play(m_animNames[(style == MoveType.DragHold ? 0 : 4) + way]);
    }

    public void StopMoving()
    {
        Object.StopTweens();
        foreach (var child in Object.Children)
            child.SetActive(true);
    }

    protected override void OnCreate() => m_animation = Get<Animator>()!;
}
