/*
 * Adds leaves to the composite that the builder stands in. Each method makes a node and passes it
 * on to Add, which attaches it and answers the same builder, so the next call in the chain adds a
 * sibling. Tests that answer a bool are turned into Success or Failure on the way.
 */
namespace GameBT;

/// <summary>Those with a fixed result never keep it, so that a parallel ticks them again.</summary>
public sealed partial class BTBuilder
{
    public BTBuilder Action(BTAction action) => Add(action);

    public BTBuilder Action(string name, Func<bool> onUpdate) =>
        AddFixed(name, null, () => onUpdate() ? Status.Success : Status.Failure);

    public BTBuilder Wait(float waitMin, float waitMax, string? name = null) => Add(new WaitAction(Title("Wait", name), waitMin, waitMax));

    public BTBuilder Wait(float waitTime, string? name = null) => Add(new WaitAction(Title("Wait", name), waitTime));

    /// <summary>How long is worked out each time it begins.</summary>
    public BTBuilder Wait(Func<float>? calcWaitTime, string? name = null)
    {
        var wait = new WaitAction(Title("Wait", name), 0);
        // Runs within the node's OnInitialize, before it looks at its duration, so the new value
        // counts at once. Without a function the wait of 0 ends on its first tick.
        if (calcWaitTime != null)
            wait.onInitialize = () => wait.SetDuration(calcWaitTime());
        return Add(wait);
    }

    public BTBuilder ActionSuccess() => ActionSuccess("SUCCESS", null);

    public BTBuilder ActionSuccess(string name, Action? onInitialize) => AddFixed(name, onInitialize, static () => Status.Success);

    public BTBuilder ActionFailure() => ActionFailure("FAILURE", null);

    public BTBuilder ActionFailure(string name, Action? onInitialize) => AddFixed(name, onInitialize, static () => Status.Failure);

    public BTBuilder ActionRunning() => ActionRunning("RUNNING", null);

    /// <summary>
    /// Goes on until a parent aborts it, so onInitialize isn't called again on each tick.
    /// </summary>
    public BTBuilder ActionRunning(string name, Action? onInitialize) => AddFixed(name, onInitialize, static () => Status.Running);

    /// <summary>Runs for one tick, that of the given number.</summary>
    public BTBuilder ActionRunning(string name, int maxCount, Status result) => Add(new BTRunning(name, maxCount, result));

    public BTBuilder DebugLogWarning(string str) => ActionSuccess("DEBUGLOG", () => Log.Warning(str));

    public BTBuilder Condition(BTCondition condition) => Add(condition);

    public BTBuilder Condition(Func<bool> conditionOnUpdate, string? name = null) =>
        Condition(name ?? "", () => conditionOnUpdate() ? Status.Success : Status.Failure);

    /// <summary>
    /// The function must not answer Running: BTCondition throws then.
    /// </summary>
    public BTBuilder Condition(string name, Func<Status> conditionOnUpdate) =>
        Add(new BTCondition(name) { onUpdate = conditionOnUpdate });

    /// <summary>
    /// Without a key, a cooldown of 5 fails until game time has passed 5; with a key not yet
    /// written, the first try succeeds.
    /// </summary>
    public BTBuilder Cooldown(float cooldownMin, float cooldownMax, string blackboardId = "", string name = "") =>
        Add(new CooldownCondition(name, cooldownMin, cooldownMax, blackboardId));

    private BTBuilder AddFixed(string name, Action? onInitialize, Func<Status> onUpdate)
    {
        var action = new BTAction(name) { onInitialize = onInitialize, onUpdate = onUpdate };
        // Set afterwards because it needs the finished action. Tick has already saved the result
        // for the parent when this clears the status.
        action.onTerminate = _ => action.Reset();
        return Add(action);
    }

    private BTBuilder Add(Behaviour leaf)
    {
        Attach(leaf);
        return this;
    }
}
