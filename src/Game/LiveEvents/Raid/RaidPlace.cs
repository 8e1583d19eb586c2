using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The ground of a cell of the raid's map, as wide as the window, and all that stands and moves on it.</summary>
public sealed class RaidPlace : Component
{
    /// <summary>Who is at home there.</summary>
    private static readonly (string Place, string Boar, string Does, Vector2 At, float Size)[] s_boars =
    [
        ("landing", "trufflehog", "IDLE", new(452, -150), 1.4f), ("camp", "trufflehog", "IDLE", new(-446, 4), 1.25f), ("raft", "grandhog", "IDLE", new(436, 120), 1.35f),
        ("feast", "vacuumhog", "TAUNT", new(-250, 60), 1.6f), ("feast", "grandhog", "TAUNT", new(10, 84), 1.9f), ("feast", "trufflehog", "TAUNT", new(262, 60), 1.6f),
    ];

    private Picture m_ground = null!;
    private SceneObject m_things = null!;
    private (string Name, float Stretch) m_shown = ("", 0);

    public static RaidPlace AddTo(SceneObject cell)
    {
        // Its soft edges stay outside the window.
        var ground = cell.AddPicture("Ground").Fill(-16, -1, -16);
        return ground.Object.Add(new RaidPlace { m_ground = ground, m_things = cell.AddBox("Things").Sized(0, 0) });
    }

    /// <summary>Its things stand in a file of their own, as those of a shore do. A high cell stretches the ground, and they go along with it.</summary>
    public void Show(string name, float height)
    {
        float stretch = height / GameScreen.DesignHeight;
        if (m_shown == (name, stretch))
            return;
        m_shown = (name, stretch);
        m_ground.Sprite = Pictures.Get("raid/ground_" + name);
        m_things.DestroyAllChildren(immediately: true);
        var boars = m_things.AddBox("Boars").Sized(0, 0);
        var things = ShoreThing.Read("shores/raid/" + name);
        foreach (var thing in things)
            thing.At[1] *= stretch;
        m_things.AddThings(things);
        // Elsewhere they stand behind the fire and the table.
        if (name == "raft")
            boars.MakeLast();
        foreach (var (_, boar, does, at, size) in s_boars.Where(boar => boar.Place == name))
            boars.AddCharacter("beast", boar, does).At(at.X, at.Y * stretch).Scaled(size);
    }
}
