namespace Plumora.Engine;

/// <summary>Something that happens at its time in a cutscene, to the actor of the group that it belongs to, if there is one.</summary>
public abstract class CutsceneItem : Component
{
    /// <summary>Seconds after the cutscene's start.</summary>
    public float StartTime { get; set; }

    public ActorGroup? Group => Object.GetAbove<ActorGroup>();

    internal float EndTime => StartTime + (this is CutsceneAction action ? action.Duration : 0);

    internal CutsceneItemState State { get; set; }

    protected internal virtual void Trigger(SceneObject? actor) { }
}

/// <summary>An instant.</summary>
public abstract class CutsceneEvent : CutsceneItem
{
    /// <summary>The cutscene was wound back past it.</summary>
    protected internal virtual void Reverse(SceneObject? actor) { }
}

/// <summary>Something that takes its time.</summary>
public abstract class CutsceneAction : CutsceneItem
{
    /// <summary>Seconds; may still change while it runs.</summary>
    public float Duration { get; set; }

    /// <summary>In every frame while it runs, and once more with the whole duration before its end.</summary>
    protected internal virtual void UpdateTime(SceneObject? actor, float time, float delta) { }

    protected internal virtual void End(SceneObject? actor) { }

    /// <summary>The cutscene jumped to a moment within it.</summary>
    protected internal virtual void SetTime(SceneObject? actor, float time, float delta) { }

    /// <summary>The cutscene was wound back past its start.</summary>
    protected internal virtual void ReverseTrigger(SceneObject? actor) { }

    /// <summary>The cutscene was wound back past its end.</summary>
    protected internal virtual void ReverseEnd(SceneObject? actor) { }

    /// <summary>The cutscene was stopped after this had begun.</summary>
    protected internal virtual void Stop(SceneObject? actor) { }
}

internal enum CutsceneItemState
{
    Ahead,
    Running,
    Over,
}
