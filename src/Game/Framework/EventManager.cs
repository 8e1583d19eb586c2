using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// The in-process event bus: simple events by id, typed events by the class of their record. Delivery is synchronous, in the
/// order of connecting; who connects or disconnects during a send changes the next one.
/// </summary>
public static class EventManager
{
    public static void Connect(Events id, Action handler)
    {
        var simple = Registry.Simple;
        simple[id] = simple.TryGetValue(id, out var handlers) ? handlers + handler : handler;
    }

    public static void Disconnect(Events id, Action handler)
    {
        var simple = Registry.Simple;
        if (!simple.TryGetValue(id, out var handlers))
        {
            Log.Warning("Fail to Disconnect handler for event: " + id);
            return;
        }

        handlers -= handler;
        if (handlers == null)
            simple.Remove(id);
        else
            simple[id] = handlers;
    }

    public static void SendSimpleEvent(Events id)
    {
        if (Registry.Simple.TryGetValue(id, out var handlers))
            handlers();
    }

    public static void Connect<T>(Action<T> handler) where T : class => World.Current.Slot<Typed<T>>().Handlers += handler;

    public static void Disconnect<T>(Action<T> handler) where T : class
    {
        var typed = World.Current.Slot<Typed<T>>();
        if (typed.Handlers == null)
        {
            Log.Warning("Fail to Disconnect handler! Can't find event handler for type " + typeof(T).Name);
            return;
        }

        typed.Handlers -= handler;
    }

    public static void SendEvent<T>(T record) where T : class => World.Current.Slot<Typed<T>>().Handlers?.Invoke(record);

    /// <summary>Connects for as long as the owner's object lives.</summary>
    public static void ConnectFor(Component owner, Events id, Action handler)
    {
        Connect(id, handler);
        owner.Object.Removed += () => Disconnect(id, handler);
    }

    public static void ConnectFor<T>(Component owner, Action<T> handler) where T : class
    {
        Connect(handler);
        owner.Object.Removed += () => Disconnect(handler);
    }

    private static SimpleRegistry Registry => World.Current.Slot<SimpleRegistry>();

    private sealed class SimpleRegistry
    {
        public readonly Dictionary<Events, Action> Simple = [];
    }

    private sealed class Typed<T>
    {
        public Action<T>? Handlers;
    }
}
