namespace Plumora.Engine;

/// <summary>Plays the timed items below its object, in game time. While its object is hidden, it waits.</summary>
public sealed class Cutscene : Component
{
    private readonly List<CutsceneItem> m_items = [];

    /// <summary>Seconds; 0 lasts until the last item has ended.</summary>
    public float Duration { get; set; }

    public float Time { get; private set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Once for each play that came to its end; never after a stop.</summary>
    public event Action? Finished;

    public ActorGroup? FindGroup(string name) => Object.FindDeep(name)?.Get<ActorGroup>();

    /// <summary>Begins anew. What happens at its very start has happened when this returns.</summary>
    public void Play()
    {
        Stop();
        Prepare();
        IsPlaying = true;
        Advance(0);
    }

    public void Stop()
    {
        IsPlaying = false;
        foreach (var item in m_items)
        {
            if (item.State != CutsceneItemState.Ahead && item is CutsceneAction action)
                Tell(action, static (stopped, actor, _, _) => stopped.Stop(actor));
            item.State = CutsceneItemState.Ahead;
        }

        Time = 0;
    }

    /// <summary>Jumps there, forth or back, whether it plays or not. What lies between happens or is undone.</summary>
    public void Seek(float time)
    {
        if (m_items.Count == 0)
            Prepare();
        Time = Math.Max(time, 0);
        for (int i = m_items.Count - 1; i >= 0; i--)
            WindBack(m_items[i]);
        foreach (var item in m_items)
        {
            WindOn(item);
            if (item is CutsceneAction { State: CutsceneItemState.Running } action)
                Tell(action, static (jumped, actor, at, delta) => jumped.SetTime(actor, at, delta));
        }
    }

    protected internal override void Tick()
    {
        if (IsPlaying)
            Advance(World.Time.Delta);
    }

    protected internal override void OnDestroyed() => Stop();

    private void Prepare()
    {
        m_items.Clear();
        // Equal times keep the order of the tree.
        m_items.AddRange(Object.GetAllBelow<CutsceneItem>(includeHidden: true).OrderBy(static item => item.StartTime));
    }

    private void Advance(float delta)
    {
        Time += delta;
        for (int i = 0; i < m_items.Count; i++)
        {
            WindOn(m_items[i], delta);
            // An item may stop or remove the cutscene that it belongs to.
            if (!IsPlaying)
                return;
        }

        float end = Duration;
        for (int i = 0; i < m_items.Count && Duration <= 0; i++)
            end = Math.Max(end, m_items[i].EndTime);
        if (Time < end)
            return;
        IsPlaying = false;
        foreach (var item in m_items)
        {
            if (item is CutsceneAction { State: CutsceneItemState.Running } action)
                Tell(action, static (cut, actor, _, _) => cut.Stop(actor));
            item.State = CutsceneItemState.Ahead;
        }

        Finished?.Invoke();
    }

    private void WindOn(CutsceneItem item, float delta = 0)
    {
        if (item.State == CutsceneItemState.Ahead && Time >= item.StartTime)
        {
            item.State = item is CutsceneAction ? CutsceneItemState.Running : CutsceneItemState.Over;
            Tell(item, static (begun, actor, _, _) => begun.Trigger(actor));
        }

        if (item is not CutsceneAction { State: CutsceneItemState.Running } action)
            return;
        Tell(action, static (running, actor, at, step) => running.UpdateTime(actor, at, step), delta);
        if (action.State != CutsceneItemState.Running || Time < action.EndTime)
            return;
        action.State = CutsceneItemState.Over;
        Tell(action, static (ended, actor, _, _) => ended.End(actor));
    }

    private void WindBack(CutsceneItem item)
    {
        if (item is CutsceneAction action)
        {
            if (action.State == CutsceneItemState.Over && Time < action.EndTime)
            {
                action.State = CutsceneItemState.Running;
                Tell(action, static (reopened, actor, _, _) => reopened.ReverseEnd(actor));
            }

            if (action.State == CutsceneItemState.Running && Time < action.StartTime)
            {
                action.State = CutsceneItemState.Ahead;
                Tell(action, static (undone, actor, _, _) => undone.ReverseTrigger(actor));
            }
        }
        else if (item.State == CutsceneItemState.Over && Time < item.StartTime)
        {
            item.State = CutsceneItemState.Ahead;
            Tell((CutsceneEvent)item, static (undone, actor, _, _) => undone.Reverse(actor));
        }
    }

    /// <summary>One item's fault doesn't keep the others, nor whoever waits for the end.</summary>
    private void Tell<T>(T item, Action<T, SceneObject?, float, float> what, float delta = 0) where T : CutsceneItem
    {
        try
        {
            what(item, item.Group?.Actor, Math.Clamp(Time - item.StartTime, 0, item.EndTime - item.StartTime), delta);
        }
        catch (Exception fault)
        {
            World.OnFault(item.GetType().Name, fault);
        }
    }
}
