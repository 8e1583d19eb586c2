using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>All rooms of the island, the newest on top.</summary>
public sealed partial class PopupWorldView : PopupBase
{
    private const float ScrollSeconds = 2;
    private const float Breath = 0.5f;
    private const float FireworkSeconds = 3.3f;

    /// <summary>What is seen of the list before anybody scrolls: the newest room and its neighbours.</summary>
    private const int CardsInView = 3;

    private readonly List<WorldEntry> m_worlds = [];

    private int m_lastRoom;

    /// <summary>Set before it opens: it shows how the newest room opens, and closes by itself.</summary>
    public bool ScrollUnlock { get; set; }

    public IReadOnlyList<WorldEntry> Worlds => m_worlds;

    public void OnContinue() => OnCloseButtonPressed();

    public void FocusAtWorld(int index) => m_scrollRect.Position = RankUtils.GetScrollEndPosition(m_worlds[index].Rect, m_scrollRect);

    /// <summary>Goes on to a card and breaks its lock.</summary>
    public IEnumerator CoFocusAtWorld(int index)
    {
        using (new InputHold())
        {
            yield return RankUtils.ScrollToMyEntry(ScrollSeconds, m_worlds[index].Rect, m_scrollRect);
            m_fireworks.SetActive(true);
            AudioWrapper.Instance.PostEvent("ui_levelcompleted_fireworks");
            yield return Wait.Seconds(Breath);
            m_worlds[index].StartUnlock();
            yield return Wait.Seconds(FireworkSeconds);
            ScrollUnlock = false;
            Close();
        }
    }

    public override void OnBackButtonPress()
    {
        if (!ScrollUnlock)
            base.OnBackButtonPress();
    }

    protected override void OnFirstRun()
    {
        m_lastRoom = GameManager.Instance!.CalculateLastUnlockedRoomIndexFromInventory();
        BuildWorlds();
        PopupManager.Instance!.StartRoutine(FindPlace());
    }

    private void BuildWorlds()
    {
        var rooms = GameManager.Instance!.Rooms;
        for (int i = 0; i < rooms.Length; i++)
        {
            if (rooms[i].IsSeasonal)
                continue;
            var world = WorldEntry.Template.Copy<WorldEntry>(m_content);
            world.SetData(rooms[i]);
            world.SetLock(i > m_lastRoom);
            world.Object.SiblingIndex = 0;
            m_worlds.Add(world);
        }

        WorldEntry[] nearestFirst = [.. Enumerable.Range(0, m_worlds.Count).OrderBy(index => Math.Abs(index - m_lastRoom)).Select(index => m_worlds[index])];
        StartRoutine(FillWorlds(nearestFirst));
        // Whoever is asked last is drawn first.
        foreach (var world in nearestFirst.Reverse())
            world.ShowPicture();
    }

    /// <summary>The portraits on all cards take longer than a frame. Those further off have theirs before the popup has slid in.</summary>
    private static IEnumerator FillWorlds(WorldEntry[] nearestFirst)
    {
        for (int i = 0; i < nearestFirst.Length; i++)
        {
            if (i >= CardsInView)
                yield return null;
            nearestFirst[i].UpdateEntry();
        }
    }

    private IEnumerator FindPlace()
    {
        yield return Wait.EndOfFrame;
        if (!IsAlive || m_lastRoom >= m_worlds.Count)
            yield break;
        if (!ScrollUnlock || m_lastRoom == 0)
        {
            FocusAtWorld(m_lastRoom);
            yield break;
        }

        m_worlds[m_lastRoom].SetLock(true);
        m_continueButton.Object.SetActive(false);
        FocusAtWorld(m_lastRoom - 1);
        m_worlds[m_lastRoom - 1].ShowTick(false);
        yield return Wait.Seconds(Breath);
        m_worlds[m_lastRoom - 1].ShowTick(true);
        yield return Wait.Seconds(Breath);
        StartRoutine(CoFocusAtWorld(m_lastRoom));
    }
}
