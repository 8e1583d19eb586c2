using Plumora.Game.Framework;

namespace Plumora.Game;

/// <summary>Hears what the game tells of itself.</summary>
public sealed class EventEar : Feature, IEventWay
{
    public readonly List<(string Name, Dictionary<string, string> Values)> Events = [];
    public readonly List<string> Milestones = [];
    public readonly List<(string Name, float? Value, Dictionary<string, string> Values)> Social = [];

    public Dictionary<string, string> Last(string name) => Events.FindLast(heard => heard.Name == name).Values;

    void IEventWay.Log(string eventName, IReadOnlyDictionary<string, string> parameters) => Events.Add((eventName, new(parameters)));

    void IEventWay.LogMilestone(string eventName) => Milestones.Add(eventName);

    void IEventWay.LogSocial(string eventName, float? valueToSum, IReadOnlyDictionary<string, string> parameters) =>
        Social.Add((eventName, valueToSum, new(parameters)));
}
