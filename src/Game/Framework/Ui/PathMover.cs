using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Carries its object along the nodes below a root, on curved ways, once or round and round.</summary>
public sealed class PathMover : Component
{
    private readonly List<PathNode> m_nodeList = [];
    private SceneObject? m_pathRoot;
    private Routine? m_lateStop;

    public Action? m_onComplete;
    public bool m_playOnStart;

    /// <summary>The nodes are collected when this is created; afterwards <see cref="UpdatePath"/> collects them anew.</summary>
    public SceneObject? PathRoot
    {
        set => m_pathRoot = value;
    }

    /// <summary>How often it still turns from the last node to the first; below 0 for ever.</summary>
    public int Loop { get; set; }

    /// <summary>Where the present way began.</summary>
    public int CurrentNode { get; private set; }

    public bool IsActive { get; private set; }

    /// <summary>Not paused.</summary>
    public bool IsPlaying { get; private set; }

    public int PathLength => m_nodeList.Count;

    public void UpdatePath()
    {
        m_nodeList.Clear();
        if (m_pathRoot is { IsActive: true })
            m_nodeList.AddRange(m_pathRoot.GetAllBelow<PathNode>());
    }

    /// <summary>Goes on from a pause, or sets out from the present node.</summary>
    public void Play()
    {
        if (IsActive)
        {
            if (!IsPlaying)
                TogglePause();
            return;
        }

        m_lateStop?.Stop();
        IsActive = IsPlaying = true;
        Advance();
    }

    /// <summary>Ends every movement of the object, whoever started it, and those that still begin in this frame.</summary>
    public void Stop()
    {
        StopNow();
        m_lateStop?.Stop();
        if (Object is { IsAlive: true, IsActive: true })
            m_lateStop = StartRoutine(LateStop());
    }

    public void TogglePause()
    {
        if (!IsActive)
            return;
        if (IsPlaying)
            World.Tweens.Pause(Object);
        else
            World.Tweens.Resume(Object);
        IsPlaying = !IsPlaying;
    }

    public void SetPosition(int index)
    {
        if (index < 0 || index >= m_nodeList.Count)
            return;
        if (IsActive)
            Stop();
        var node = m_nodeList[index].Transform;
        Transform.Position = node.Position;
        Transform.LocalScale = node.LocalScale;
        Transform.Rotation = node.Rotation;
        CurrentNode = index;
    }

    /// <summary>Outside the path, the present node.</summary>
    public PathNode GetNode(int index) => m_nodeList[index >= 0 && index < m_nodeList.Count ? index : CurrentNode];

    public PathNode GetNextNode() => GetNode(CurrentNode + 1);

    /// <summary>Seconds of one round, straight from node to node and without their delays.</summary>
    public float GetPathDuration()
    {
        float seconds = 0;
        for (int i = 1; i < m_nodeList.Count; i++)
            seconds += SecondsBetween(m_nodeList[i - 1], m_nodeList[i]);
        return Loop == 0 || m_nodeList.Count == 0 ? seconds : seconds + SecondsBetween(m_nodeList[^1], m_nodeList[0]);
    }

    protected override void OnCreate() => UpdatePath();

    protected override void OnFirstRun()
    {
        if (m_playOnStart)
            Play();
    }

    protected override void OnDestroyed() => StopNow();

    private void Advance()
    {
        int next = CurrentNode + 1;
        if (next >= m_nodeList.Count)
        {
            if (Loop == 0 || m_nodeList.Count == 0)
            {
                IsActive = IsPlaying = false;
                m_onComplete?.Invoke();
                return;
            }

            Loop--;
            next = 0;
        }

        PathNode from = m_nodeList[CurrentNode], to = m_nodeList[next];
        Vector3 start = from.Transform.Position, end = to.Transform.Position;
        Vector3[] curve =
            [start, end + to.EnterVector * to.EnterVectorScale, start + from.ExitVector * from.ExitVectorScale, end];
        float seconds = SecondsBetween(from, to);
        Object.MovePath(curve, seconds).SetEase(to.Ease).SetDelay(from.Delay).OnComplete(() =>
        {
            CurrentNode = next;
            Advance();
            to.OnReached?.Invoke();
        });
        Object.ScaleTo(to.Transform.LocalScale, seconds).SetEase(to.Ease).SetDelay(from.Delay);
        TurnTo(to.Transform.Rotation, seconds).SetEase(to.Ease).SetDelay(from.Delay);
    }

    private Tween TurnTo(Quaternion end, float seconds)
    {
        Quaternion? start = null;
        return World.Tweens.Value(Object, 0, 1, seconds, share =>
        {
            start ??= Transform.Rotation;
            Transform.Rotation = Quaternion.Slerp(start.Value, end, share);
        });
    }

    private IEnumerator LateStop()
    {
        yield return null;
        StopNow();
    }

    private void StopNow()
    {
        Object.StopTweens();
        IsActive = false;
    }

    private static float SecondsBetween(PathNode from, PathNode to) =>
        Vector3.Distance(from.Transform.Position, to.Transform.Position) / to.Speed;
}
