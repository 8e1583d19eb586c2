using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Where everybody stands while one of them is dressed.</summary>
public sealed partial class SimManager
{
    private const float LowerEdge = 0.022f;

    /// <summary>From further in front nobody finds back to the floor.</summary>
    private const float NearestToViewer = -20.5f;

    private static readonly Vector3 s_lineCenter = new(0, 0, -6.572f);
    private static readonly Vector3 s_focus = new(0, 0.673f, -16.351f);

    private readonly List<Vector3> m_hatchlingOutfitPositions = [];
    private SceneObject? m_hatchlingOutfitPos;

    public Vector3 OutfittingLineCenter { get; set; }

    /// <summary>In front of the others, the nearer to the viewer the narrower the screen is.</summary>
    public Vector3 OutfittingFocusPosition => m_hatchlingOutfitPos is { IsAlive: true } focus
        ? focus.Transform.Position with { Z = 6.4f * World.Screen.Width / World.Screen.Height - 17.172f }
        : s_focus;

    /// <summary>Its place in the line; where it is when the line has no place for it.</summary>
    public Vector3 GetShopOpenPosition(HatchlingBT agent)
    {
        int index = m_agents.IndexOf(agent);
        return index >= 0 && index < m_hatchlingOutfitPositions.Count ? m_hatchlingOutfitPositions[index] : agent.Transform.Position;
    }

    /// <summary>
    /// Its place in the line while outfits are chosen: at the lower edge of the picture, which the popup leaves free, so that it can be
    /// seen and tapped.
    /// </summary>
    public Vector3 GetOutfittingPosition(HatchlingBT agent)
    {
        var place = GetShopOpenPosition(agent);
        var sight = Camera.Main.ScreenRay(new Vector2(World.Screen.Width / 2f, World.Screen.Height * LowerEdge));
        if (sight.Direction.Y >= 0)
            return place;
        var middle = sight.Origin - sight.Direction * (sight.Origin.Y / sight.Direction.Y);
        return new Vector3(middle.X + place.X, 0, Math.Max(middle.Z, NearestToViewer));
    }

    private void FindOutfittingPlaces()
    {
        var scenes = World.Scenes;
        m_hatchlingOutfitPos = scenes.Find("HatchlingOutfitPos");
        OutfittingLineCenter = scenes.Find("HatchlingOutfitLine")?.Transform.Position ?? s_lineCenter;
        m_hatchlingOutfitPositions.Clear();
        foreach (var place in scenes.Find("HatchlingOutfitPositions")?.Children ?? [])
            m_hatchlingOutfitPositions.Add(place.Transform.Position);
    }
}
