using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>To the services. What happens before they are up waits for them.</summary>
public sealed class EventWay : Feature, IEventWay
{
    public void Log(string eventName, IReadOnlyDictionary<string, string> parameters)
    {
        if (Hatch.Services?.Analytics is { } analytics)
        {
            analytics.Log(eventName, parameters);
            return;
        }

        var copy = new Dictionary<string, string>(parameters);
        Wait(ready => ready.Log(eventName, copy));
    }

    public void LogMilestone(string eventName)
    {
        if (Hatch.Services?.Analytics is { } analytics)
            analytics.LogPostInstallEvent(eventName);
        else
            Wait(ready => ready.LogPostInstallEvent(eventName));
    }

    public void LogSocial(string eventName, float? valueToSum, IReadOnlyDictionary<string, string> parameters) =>
        SocialNetwork.Current.LogAppEvent(eventName, valueToSum, parameters);

    public static void Deliver(Analytics analytics)
    {
        var waiting = World.Current.Slot<Waiting>().Events;
        while (waiting.TryDequeue(out var send))
            send(analytics);
    }

    private static void Wait(Action<Analytics> send) => World.Current.Slot<Waiting>().Events.Enqueue(send);

    private sealed class Waiting
    {
        public readonly Queue<Action<Analytics>> Events = new();
    }
}
