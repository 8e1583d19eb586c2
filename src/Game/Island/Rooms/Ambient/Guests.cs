using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Grown birds that visit a room and do something when they are tapped.</summary>
public static class Guests
{
    private const string Idle = "IDLE";
    private const float Size = 1.7f;
    private const float Height = 1.9f;

    /// <summary>On a board birds hang by their middle.</summary>
    private const float FeetBelow = 0.46f;

    public static IEnumerable<(string Kind, Action<SceneObject, RoomToy> Build)> Kinds => [("guest", BuildGuest), ("season guest", BuildSeasonGuest)];

    /// <summary>"skin" is who it is, "animation" and "sound" what it does.</summary>
    private static void BuildGuest(SceneObject made, RoomToy toy) => made.Add(new CountyBird
    {
        m_figure = AddFigure(made, toy),
        m_idleAnimation = Idle,
        m_playAnimation = toy.Names.GetValueOrDefault("animation", "CHEER_1"),
        m_soundOnCharacterTapped = toy.Names.GetValueOrDefault("sound", "ui_select"),
    });

    private static void BuildSeasonGuest(SceneObject made, RoomToy toy)
    {
        var head = new SceneObject("Speech", made);
        head.Transform.LocalPosition = new Vector3(0, Height, 0);
        made.Add(new SantaClausPyrra
        {
            m_figure = AddFigure(made, toy),
            m_animator = made.Get<Decoration>()!.animator,
            m_idleAnimationName = Idle,
            m_randomAnimationsNames = ["CHEER_1", "CHEER_2", "CHEER_3"],
            m_speechAnimationSequenceNames = ["CHEER_1", "IDLE_1", "CHEER_2"],
            m_speechSlot = head,
        });
    }

    private static Figure AddFigure(SceneObject made, RoomToy toy)
    {
        var body = new SceneObject("Figure", new SceneObject("Look", made));
        body.Transform.SetScale(Size);
        body.Transform.LocalPosition = new Vector3(0, FeetBelow * Size, 0);
        var figure = body.Add<Figure>().Load("bird", toy.Names.GetValueOrDefault("skin", "plain"));
        figure.SetAnimation(0, Idle, loop: true);
        made.Add(new BoxCollider { Center = new Vector3(0, Height / 2, 0), Size = new Vector3(1.5f, Height, 0.5f) });
        made.Add(new WalkObstacle { Size = new Vector2(1.1f), IsRound = true });
        var decoration = made.Get<Decoration>()!;
        decoration.m_allowDragging = false;
        decoration.animator = made.Add<Animator>().Load("decoration");
        return figure;
    }
}
