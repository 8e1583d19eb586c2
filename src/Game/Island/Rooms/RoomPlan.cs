using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>What stands where in a room: a file of content/rooms.</summary>
public sealed class RoomPlan
{
    /// <summary>Sky and ground; the first lies behind. Stand there from the beginning.</summary>
    public RoomThing[] Backdrop { get; set; } = [];

    /// <summary>Pop up one after the other when somebody comes in.</summary>
    public RoomThing[] Pieces { get; set; } = [];

    public RoomDecoration[] Decorations { get; set; } = [];

    /// <summary>Corners of the floor on which one can walk, in x and z.</summary>
    public float[][] Floor { get; set; } = [];

    /// <summary>Named points, in x, y and z.</summary>
    public Dictionary<string, float[]> Points { get; set; } = [];

    public string Music { get; set; } = "mus_island";
    public string Ambience { get; set; } = "amb_beach_waves";

    public static RoomPlan Read(string roomId)
    {
        try
        {
            string text = World.Current.Content.ReadText($"rooms/{roomId}.json") ?? "{}";
            return JsonSerializer.Deserialize<RoomPlan>(text, ContentFiles.Authored) ?? new RoomPlan();
        }
        catch (JsonException fault)
        {
            Board.Log.Error($"RoomPlan :: {roomId} can't be read: {fault.Message}");
            return new RoomPlan();
        }
    }
}
