using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The ground of a cell of the raid's map, as wide as the window, and all that stands and moves on it.</summary>
public sealed class RaidPlace : Component
{
    private Picture m_ground = null!;
    private SceneObject m_things = null!;
    private string m_shown = "";

    public static RaidPlace AddTo(SceneObject cell)
    {
        var ground = cell.AddPicture("Ground").Fill(0, -1);
        return ground.Object.Add(new RaidPlace { m_ground = ground, m_things = cell.AddBox("Things").Sized(0, 0) });
    }

    /// <summary>Its things stand in a file of their own, as those of a shore do.</summary>
    public void Show(string name)
    {
        if (m_shown == name)
            return;
        m_shown = name;
        m_ground.Sprite = Pictures.Get("raid/ground_" + name);
        m_things.DestroyAllChildren(immediately: true);
        m_things.AddThings(ShoreThing.Read("shores/raid/" + name));
    }
}
