using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// What happens in play, for people who want to make it better. Each event tells how things stand with the player, and then its own.
/// What only one feature sends is an extension member in that feature's folder.
/// </summary>
public static partial class GameAnalytics
{
    public static void Send(string name, IReadOnlyDictionary<string, string>? values = null)
    {
        var state = GetPlayerState();
        foreach (var (key, value) in values ?? new Dictionary<string, string>())
            state[key] = value;
        LogEventWithParams(name, state);
    }

    /// <summary>For events that ask around: a fault among their answers costs the event, never the play.</summary>
    public static void Send(string name, Func<IReadOnlyDictionary<string, string>> describe)
    {
        try
        {
            Send(name, describe());
        }
        catch (Exception fault)
        {
            Log.Error($"GameAnalytics :: {name} can't be told: {fault}");
        }
    }

    /// <summary>How things stand with the player. The next event is built in the same map.</summary>
    public static Dictionary<string, string> GetPlayerState() => World.Current.Slot<PlayerStateBlock>().Build();

    /// <summary>Without the player's state.</summary>
    public static void LogEventWithParams(string eventName, IReadOnlyDictionary<string, string> parameters)
    {
        foreach (var way in Features.Of<IEventWay>())
            way.Log(eventName, parameters);
    }

    /// <summary>For the social network, which learns nothing else of the player.</summary>
    public static void LogSocialEvent(string eventName, float? valueToSum = null, IReadOnlyDictionary<string, string>? parameters = null)
    {
        foreach (var way in Features.Of<IEventWay>())
            way.LogSocial(eventName, valueToSum, parameters ?? new Dictionary<string, string>());
    }

    internal static Dictionary<string, string> Values(params (string Name, object Value)[] values) =>
        values.ToDictionary(static pair => pair.Name, static pair => pair.Value.ToString()!);

    /// <summary>Leaves out the texts that are empty.</summary>
    internal static Dictionary<string, string> Optional(params (string Name, object? Value)[] values) =>
        Values([.. values.Where(static value => value.Value is not (null or "")).Select(static value => (value.Name, value.Value!))]);
}
