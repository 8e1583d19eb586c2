using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>What hatchlings can do in the room. Chance decides, but what was done last comes last.</summary>
public sealed partial class SimManager
{
    /// <summary>Game seconds in which no show begins twice running, while the room has others.</summary>
    private const float ShowRest = 45;

    private readonly List<Decoration> m_decorations = [];
    private readonly List<Decoration> m_drawnShows = [];
    private readonly List<SimBox> m_drawnBoxes = [];
    private readonly List<SceneObject> m_drawnSeats = [];
    private List<SceneObject> m_items = [];
    private string m_itemsTag = "";
    private float m_itemsTime;
    private Decoration? m_lastShow;
    private float m_lastShowTime;
    private SimBox? m_lastBox;
    private SceneObject? m_lastSeat;

    /// <summary>All of the room. Those that the player doesn't have yet are hidden.</summary>
    public List<Decoration> Decorations => m_decorations;

    public SceneObject? GetRandomDecoration() => Draw(static _ => true)?.Object;

    /// <summary>What lies about to be picked up, in any order. Everybody asks often, so it may be a second old.</summary>
    public List<SceneObject> FindItems(string tag)
    {
        if (World.Time.Time >= m_itemsTime + 1 || tag != m_itemsTag)
            (m_items, m_itemsTag, m_itemsTime) = (World.Scenes.FindAllWithTag(tag), tag, World.Time.Time);
        m_items.Shuffle();
        return m_items;
    }

    /// <summary>One that answers a tap.</summary>
    internal Decoration? DrawTappable() => Draw(static decoration => decoration.m_canProcessClicks);

    /// <summary>Those that can be used, in the order in which to try them.</summary>
    internal List<Decoration> DrawShows()
    {
        m_drawnShows.Clear();
        foreach (var decoration in m_decorations)
        {
            if (IsThere(decoration) && decoration.m_canBeUsed)
                m_drawnShows.Add(decoration);
        }

        ShuffleBefore(m_drawnShows, m_lastShow);
        if (m_drawnShows.Count > 1 && m_drawnShows[^1] == m_lastShow && World.Time.Time < m_lastShowTime + ShowRest)
            m_drawnShows.RemoveAt(m_drawnShows.Count - 1);
        return m_drawnShows;
    }

    internal void NoteShow(Decoration decoration) => (m_lastShow, m_lastShowTime) = (decoration, World.Time.Time);

    internal List<SimBox> DrawBoxes()
    {
        m_drawnBoxes.Clear();
        foreach (var decoration in m_decorations)
        {
            if (IsThere(decoration) && decoration.Get<SimBox>() is { } box)
                m_drawnBoxes.Add(box);
        }

        ShuffleBefore(m_drawnBoxes, m_lastBox);
        return m_drawnBoxes;
    }

    /// <summary>Reserves a free seat of the box; none when there is none.</summary>
    internal SceneObject? TakeSeat(SimBox box, SceneObject owner)
    {
        m_drawnSeats.Clear();
        foreach (var slot in box.Slots)
        {
            if (slot is { IsActive: true })
                m_drawnSeats.Add(slot);
        }

        ShuffleBefore(m_drawnSeats, m_lastSeat);
        foreach (var seat in m_drawnSeats)
        {
            if (!LockResource(owner, seat, 1))
                continue;
            (m_lastBox, m_lastSeat) = (box, seat);
            return seat;
        }

        return null;
    }

    private static bool IsThere(Decoration decoration) => decoration is { IsAlive: true, Object.IsActive: true };

    private static void ShuffleBefore<T>(List<T> list, T? last) where T : class
    {
        list.Shuffle();
        if (last != null && list.Remove(last))
            list.Add(last);
    }

    private Decoration? Draw(Func<Decoration, bool> isWanted)
    {
        Decoration? drawn = null;
        int count = 0;
        foreach (var decoration in m_decorations)
        {
            if (IsThere(decoration) && isWanted(decoration) && LookRandom.Next(++count) == 0)
                drawn = decoration;
        }

        return drawn;
    }

    private void FindDecorations()
    {
        m_decorations.Clear();
        foreach (var root in World.Scenes.Roots)
            m_decorations.AddRange(root.GetAllBelow<Decoration>(includeHidden: true));
    }
}
