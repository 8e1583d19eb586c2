using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>The locks on a quest's chest. Each key opens the next one.</summary>
public sealed partial class QuestChest : Component
{
    private const float LongestUnlock = 5;

    public SceneObject m_lockLayout3 = null!;
    public SceneObject m_lockLayout4 = null!;
    public SceneObject m_lockLayout5 = null!;
    public string m_audioOnLockRemoved = "trail_lock_open";

    private SceneObject? m_lockParent;
    private int m_totalLocks;
    private int m_openedLocks;

    /// <summary>None when all are open.</summary>
    public SceneObject? NextLock => m_lockParent?.Children.FirstOrDefault(static one => one.ActiveSelf);

    public Transform? NextLockPosition => NextLock?.Transform;

    public void Setup(int totalLocks, int openedLocks)
    {
        Log.Info($"QuestChest :: Setup :: totalLocks {totalLocks} openedLocks {openedLocks}");
        (m_totalLocks, m_openedLocks) = (totalLocks, openedLocks);
        UpdateView();
    }

    public void UpdateView()
    {
        m_lockParent = m_totalLocks switch { 3 => m_lockLayout3, 4 => m_lockLayout4, 5 => m_lockLayout5, _ => null };
        foreach (var layout in (SceneObject[])[m_lockLayout3, m_lockLayout4, m_lockLayout5])
            layout.SetActive(layout == m_lockParent);
        if (m_lockParent == null)
        {
            Log.Error("QuestChest :: only [3;5] locks supported");
            return;
        }

        for (int i = 0; i < m_lockParent.Children.Count; i++)
            m_lockParent.Children[i].SetActive(i >= m_openedLocks);
    }

    public IEnumerator CoOpenNextLock()
    {
        if (NextLock is not { } opened)
        {
            Log.Error("QuestChest :: CoOpenNextLock :: no more locks to unlock");
            yield break;
        }

        var animator = opened.Get<Animator>()!;
        animator.SetTrigger("Unlock");
        AudioWrapper.Instance.PostEvent(m_audioOnLockRemoved, 0.2f);
        yield return Wait.UntilOrTimeout(() => animator.GetState() == "Unlocked", LongestUnlock, "a chest's lock to open");
        opened.SetActive(false);
    }
}
