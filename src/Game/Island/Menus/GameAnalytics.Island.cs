using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What players do on the island.</summary>
public static partial class GameAnalytics
{
    private const int ShortestVisit = 4;

    /// <summary>The visit that runs; whoever lets the player do something in a room counts it here.</summary>
    public static IslandVisit MapSummaryState
    {
        get => World.Current.Slot<Visits>().Running;
        set => World.Current.Slot<Visits>().Running = value;
    }

    public static void UIAction(string element, string action, string detail, string origin) =>
        Send("ui_action", Values(("ui_element", element), ("action", action), ("action_sub1", detail), ("origin_element", origin)));

    public static void MapStart(int roomIndex) => Send("map_start", Values(("map_name", roomIndex + 1)));

    public static void MapSummary(IslandVisit visit)
    {
        if (visit.timeSpent < ShortestVisit)
            return;
        Send("map_summary", Values(
            ("map_name", visit.RoomIndex + 1), ("time_spent", visit.timeSpent), ("deco_interactions", visit.decoInteractions),
            ("hatchling_interactions", visit.hatchlingInteractions), ("hatchling_unlocks", visit.hatchlingUnlocks),
            ("waypoint_placements", visit.waypointPlacements), ("outfit_unlocks", visit.outfitUnlocks), ("outfit_changes", visit.outfitChanges)));
    }

    public static void LoadingTimeToIsland(float seconds) => Send("loading_time_to_island", Values(("load_time", (int)MathF.Ceiling(seconds))));

    private sealed class Visits
    {
        public IslandVisit Running = new(0, 0);
    }
}

/// <summary>One stay in a room.</summary>
public sealed class IslandVisit(int roomIndex, double startTime)
{
    public int decoInteractions;
    public int hatchlingInteractions;
    public int hatchlingUnlocks;
    public int waypointPlacements;
    public int outfitUnlocks;
    public int outfitChanges;

    /// <summary>Whole seconds.</summary>
    public int timeSpent;

    public int RoomIndex { get; } = roomIndex;

    /// <summary>Real seconds since the program's start.</summary>
    public double StartTime { get; } = startTime;
}
