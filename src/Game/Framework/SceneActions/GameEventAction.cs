namespace Plumora.Game.Framework;

/// <summary>One thing that a <see cref="GameEventHandler"/> does.</summary>
public abstract class GameEventAction
{
    public bool isEnabled;

    public void Run(GameEventHandler handler)
    {
        if (isEnabled)
            Act(handler);
    }

    protected abstract void Act(GameEventHandler handler);
}

public sealed class RunCodeGameEventAction : GameEventAction
{
    public Action? codeToRun;

    protected override void Act(GameEventHandler handler) => codeToRun?.Invoke();
}
