using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Brings the player's own row of a leaderboard into view.</summary>
public static class RankUtils
{
    private const float ScrollrectTopPadding = -350;
    private const float NearEnough = 50;

    public static float GetScrollrectTopPadding() => ScrollrectTopPadding;

    /// <summary>The position (1 is the top) that shows the row a little below the list's upper edge.</summary>
    public static float GetScrollEndPosition(UIRect row, ScrollView list)
    {
        float range = list.Range;
        if (range <= 0)
            return 0;
        float top = list.Content.FromWorld(row.ToWorld(new Vector3(0, row.Max.Y, 0))).Y - list.Content.Max.Y;
        return 1 - Math.Min(range, Math.Max(0, ScrollrectTopPadding - top)) / range;
    }

    /// <summary>A routine; touches are blocked as long as it runs.</summary>
    public static IEnumerator ScrollToMyEntry(float seconds, UIRect row, ScrollView list)
    {
        using (new InputHold())
        {
            yield return Wait.EndOfFrame;
            if (!row.Object.IsAlive || !list.IsAlive || list.Range <= 0)
                yield break;
            Log.Info("ScrollToMyEntry - will scroll");
            float target = GetScrollEndPosition(row, list);
            if (list.Range * Math.Abs(target - list.Position) <= NearEnough)
                yield break;
            if (seconds <= 1e-6f)
                list.Position = target;
            else
                yield return list.ScrollTo(target, seconds).SetEase(Ease.InOutCubic);
        }
    }
}
