/*
 * Draws one camp of the raid's map as a rope with sixteen signs, built once by the template and
 * filled anew by Populate. Populate works out from the player's level how far the lit rope reaches
 * and how much of that the last step added. HoldStep and ShowStep live on those two numbers, so
 * they must come after Populate: the first takes the step back, the second lets it grow again.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A camp on the raid's map: a rope leads up, and each level hangs on it.</summary>
public sealed class RaidCampaignItem : CellView
{
    private const int LevelsInView = 16;
    private const float ClimbSeconds = 0.7f;

    private readonly List<RaidLevelItem> listLevelItem = [];
    private readonly string[] raidCampaignBG = ["landing", "camp", "raft"];

    /// <summary>From one level to the next.</summary>
    private readonly float itemHeight = 88;

    private readonly float contentItemPosY = 0;
    private readonly float lineWidth = 34;
    /// <summary>
    /// 16 * 88 = 1408. A field initializer can't read itemHeight, so the 88 stands here a second
    /// time; change both together or the signs no longer fill the box.
    /// </summary>
    private readonly float contentHeight = LevelsInView * 88;

    private float campaignItemHeight;
    private UIRect rootItemRect = null!;
    private UIRect lineRect = null!;
    private UIRect lineGrowRect = null!;
    private RaidPlace bgImage = null!;
    private SceneObject arrowObject = null!;
    /// <summary>
    /// The sign of the level the player stands at, or null when that level isn't in this camp.
    /// HoldStep and ShowStep then do nothing.
    /// </summary>
    private RaidLevelItem? m_current;

    /// <summary>Of the grown line: up to the current level, and what the last win has added.</summary>
    private float m_grown, m_step;

    public static Template Template { get; } = new("RaidCampaign", static made =>
    {
        var item = made.Add<RaidCampaignItem>();
        item.bgImage = RaidPlace.AddTo(made);
        item.lineRect = made.AddPicture("Line", "raid/rope").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Rect;
        item.lineGrowRect = made.AddPicture("Grown line", "raid/rope_lit").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Rect;
        var root = made.AddBox("Levels").Sized(0, item.contentHeight);
        item.rootItemRect = root.Rect;
        // Each sign sits in the middle of its 88 high slot, counted from the bottom: 44, 132, 220
        // and so on.
        for (int i = 0; i < LevelsInView; i++)
            item.listLevelItem.Add(RaidLevelItem.AddTo(root, i).At(0, item.contentItemPosY + (i + 0.5f) * item.itemHeight).Get<RaidLevelItem>()!);
        item.arrowObject = made.AddPicture("Arrow", "raid/arrow").At(0, item.contentHeight / 2 + 50).Sized(118, 134).Hidden().Object;
        item.arrowObject.Add(new Sway { Way = new Vector2(0, 12), Seconds = 1.4f });
    }, isRect: true);

    /// <param name="n">Levels of each camp.</param>
    public void Populate(RaidCampaignData data, int n, RaidLogic? logic, float cellHeight)
    {
        int camp = data.raidCampaignIndex;
        // A camp beyond the list keeps the ground it has.
        if (camp < raidCampaignBG.Length)
            bgImage.Show(raidCampaignBG[camp], cellHeight);
        if (data.bonusRaidCampaign)
            return;
        int reached = logic?.RaidLevelIndex ?? 0;
        campaignItemHeight = cellHeight;
        // Height of the first sign above the cell's bottom, the box of signs being centred. A cell
        // of 1920 gives (1920 - 1408) / 2 + 44 = 300.
        float offset = (cellHeight - contentHeight) / 2 + itemHeight / 2;
        (m_current, m_grown, m_step) = (null, 0, 0);
        for (int i = 0; i < n; i++)
        {
            int level = n * camp + i;
            // Adds up the rope to the current level and keeps the last piece as the step. With n =
            // 16, camp 1 and level 18 reached, in a cell of 1920: 300 + 88 + 88 = 476, step 88.
            if (reached >= level)
                m_grown += m_step = i == 0 ? contentItemPosY + offset : itemHeight;
            // Levels beyond the sixteen signs still lengthen the lit rope, but have no sign to
            // fill.
            if (i >= listLevelItem.Count)
                continue;
            if (reached == level)
                m_current = listLevelItem[i];
            listLevelItem[i].Populate(reached == level, i % 2 == 0, i + 1, reached >= level, level < reached, logic?.GetLevelName(level) ?? "");
        }

        int last = n * (camp + 1) - 1;
        // Index of the camp's last level against that of the road's last. With 48 levels of 16
        // each, camp 2 ends at 47, so nothing follows and the arrow shows.
        bool hasNext = last < (logic?.MaxLevelCount ?? 0) - 1;
        arrowObject.SetActive(!hasNext);
        // Where a camp follows, the rope runs through to the cell's top edge. Otherwise it stops
        // short by the offset, which in a cell of 1920 is 1620, the height of the sixteenth sign.
        float length = hasNext ? campaignItemHeight : campaignItemHeight - (offset - contentItemPosY);
        lineRect.Size = new Vector2(lineWidth, length);
        // From the last level on, the lit rope covers the whole rope, whatever the sum above came
        // to.
        if (reached >= last)
            m_grown = length;
        Grow(m_grown);
    }

    /// <summary>Stands as it did before the last win, for <see cref="ShowStep"/> to go on from there.</summary>
    public void HoldStep()
    {
        if (m_current == null)
            return;
        Grow(m_grown - m_step);
        m_current.SetWaiting(true);
    }

    /// <summary>The glow climbs the rope to the next level.</summary>
    public void ShowStep()
    {
        if (m_current is not { } next)
            return;
        AudioWrapper.Instance.PostEvent("rope_climb");
        // The sign is caught in next, so the one that lights up at the end is the one the climb
        // began for, even if m_current has changed meanwhile.
        World.Tweens.Value(lineGrowRect.Object, m_grown - m_step, m_grown, ClimbSeconds, Grow).SetEase(Ease.InOutCubic).OnComplete(() => next.SetWaiting(false));
    }

    private void Grow(float height) => lineGrowRect.Size = new Vector2(lineWidth, height);
}
