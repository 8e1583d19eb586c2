using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The end of the pass's way: a chest that comes again each time its bar is full.</summary>
public sealed class RepeatMilestoneUI : CellView
{
    public const float Height = 630;

    private UIProgressBar m_progressBar = null!;
    private Label m_textMilestone = null!;
    private CountBadge m_repeatUnclaimBadge = null!;
    private Picture m_chestImage = null!;
    private SceneObject m_glow = null!;
    private PrizeTooltip m_chestTooltip = null!;
    private Action<RepeatMilestoneUI>? m_claimCallback;

    public static Template Template { get; } = new("Again", static made =>
    {
        var cell = made.Add<RepeatMilestoneUI>();
        cell.MilestoneNode = MilestoneNode.AddTo(made, 170, isRepeat: true);
        var card = made.AddPicture("Card", "gifts/card_today").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 24).Sized(720, 386).Object;
        cell.m_glow = card.AddPicture("Glow", "ui/glow", Color.FromHex("FFE27A")).Sized(460, 380).At(0, 46).Hidden().Object;
        var chest = card.AddButton("Chest", null, cell.OpenTooltip).Sized(230, 206).At(0, 54);
        cell.m_chestImage = chest.Get<Picture>()!;
        cell.m_chestImage.PreserveAspect = true;
        cell.m_repeatUnclaimBadge = CountBadge.AddTo(chest.Object, int.MaxValue);
        cell.m_chestTooltip = PrizeTooltip.AddTo(chest.Object);
        cell.m_textMilestone = card.AddLabel("Text", "", 40, Kit.Brown).Anchor(0.5f, 0).At(0, 116).Sized(640, 52);
        cell.m_textMilestone.BestFit = true;
        var back = card.AddPicture("Bar", "ui/bar_back").Anchor(0.5f, 0).At(0, 58).Sized(560, 62).Object;
        var fill = back.AddPicture("Fill", "ui/bar_fill_orange").Fill(7, 9, 7, 7);
        var flare = back.AddPicture("Flare", "ui/glow", Color.FromHex("FFF3B0")).Sized(100, 100).Hidden();
        var text = back.AddLabel("Number", "", 38, Kit.Cream).Fill(20, 4, 20, 0).Outlined(Kit.Brown, 6);
        cell.m_progressBar = back.Add(new UIProgressBar { m_progressFill = fill, m_fillFlare = flare.Rect, m_progressText = text });
    }, isRect: true);

    public MilestoneNode MilestoneNode { get; private set; } = null!;

    private static BattlePassLogic? Logic => MiniEventManager.Instance?.BattlePassLogic;

    public void SetupUI(Action<RepeatMilestoneUI> claim, int lastMilestone)
    {
        if (Logic is not { } logic)
            return;
        m_claimCallback = claim;
        m_textMilestone.SetText("TID_BATTLEPASS_END_MS_INFO", logic.GetMilestoneScore(logic.Count));
        m_chestTooltip.SetPrizes(logic.GetRepeatMilestoneRewardInfo?.rewards ?? []);
        bool isReached = logic.IsRepeatMilestone(lastMilestone);
        MilestoneNode.SetupUI(Math.Max(logic.Count, 1), isFirst: false);
        MilestoneNode.SetNodeOn(isReached, showAnim: false);
        MilestoneNode.UpdateProgress(isReached);
        MilestoneNode.SetRepeatNodeOn(isReached, showAnim: false);
        UpdateBadgeUnclaim(logic.GetLastRepeatRewardUnclaim);
        UpdateProgress(logic.GetLastProgress, lastMilestone);
        m_chestImage.Sprite = Pictures.Get(GameData.Instance?.BattlePassChestSprite);
    }

    public void UpdateBadgeUnclaim(int count)
    {
        m_repeatUnclaimBadge.Show(count);
        m_glow.SetActive(count > 0);
    }

    /// <summary>Empty until all steps before it are full.</summary>
    public void UpdateProgress(int progress, int milestone)
    {
        if (Logic is { } logic)
            m_progressBar.SetProgress(logic.IsRepeatMilestone(milestone) ? progress : 0, logic.GetMilestoneScore(logic.Count), 0);
    }

    /// <summary>What is ready is taken; otherwise it tells what will come.</summary>
    public void OpenTooltip()
    {
        if (Logic is { RepeatRewardUnclaimed: > 0 })
            m_claimCallback?.Invoke(this);
        else
            m_chestTooltip.Open();
    }

    public IEnumerator CoAnimateTowardsValue(int from, int to, int maxScore, float seconds, int unclaimCount)
    {
        if (from == to)
            yield break;
        yield return m_progressBar.CoAnimateProgress(from, to, maxScore, seconds);
        UpdateBadgeUnclaim(unclaimCount);
    }

    public void UpdateUIAfterClaim()
    {
        if (Logic is not { } logic)
            return;
        UpdateProgress(logic.Progress, logic.Milestone);
        UpdateBadgeUnclaim(logic.RepeatRewardUnclaimed);
    }
}
