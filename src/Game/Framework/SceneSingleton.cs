using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Base of every manager: reached through the static Instance of its class, which never creates one.</summary>
public abstract class SceneSingleton<T, TPolicy> : Component
    where T : SceneSingleton<T, TPolicy>
    where TPolicy : SingletonPolicyBase, new()
{
    /// <summary>The registered manager of this thread's world, or none.</summary>
    public static T? Instance => World.CurrentOrNone?.Slot<Holder>().Registered;

    protected override void OnCreate()
    {
        var holder = World.Slot<Holder>();
        if (holder.Registered != null)
            Log.Error("Singleton " + Name + " spawned twice");
        holder.Registered = (T)this;
        new TPolicy().OnSingletonCreated(this);
    }

    protected override void OnDestroyed()
    {
        var holder = World.Slot<Holder>();
        if (holder.Registered == this)
            holder.Registered = null;
    }

    private sealed class Holder
    {
        public T? Registered;
    }
}

/// <summary>The manager lives and dies with its scene.</summary>
public class SingletonPolicyBase
{
    public virtual void OnSingletonCreated(Component manager) { }
}

/// <summary>The manager survives scene loads for the whole run.</summary>
public sealed class SingletonPolicyDontDestroy : SingletonPolicyBase
{
    public override void OnSingletonCreated(Component manager)
    {
        // A manager below another survivor stays where it is and lives as long as that one.
        if (manager.Object.Parent == null)
            manager.World.Scenes.KeepAlive(manager.Object);
    }
}
