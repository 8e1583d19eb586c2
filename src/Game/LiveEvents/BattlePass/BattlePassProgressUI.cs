using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The next node on the pass's way, and how far it is.</summary>
public sealed class BattlePassProgressUI : Component
{
    private const float NodeDelay = 0.15f;

    private MilestoneNodeObject m_node = null!;
    private UIProgressBar m_bar = null!;

    private static BattlePassLogic? Logic => MiniEventManager.Instance?.BattlePassLogic;

    /// <param name="width">Of the bar; the node sits on its left end.</param>
    /// <param name="size">Of the node.</param>
    public static BattlePassProgressUI AddTo(SceneObject parent, float width, float size)
    {
        var made = parent.AddBox("Progress").Sized(width, size);
        var back = made.AddPicture("Bar", "ui/bar_back").Fill(size * 0.4f, size * 0.2f, 0, size * 0.2f).Object;
        float rim = size * 0.06f;
        var fill = back.AddPicture("Fill", "ui/bar_fill_orange").Fill(rim, rim * 1.3f, rim, rim);
        var flare = back.AddPicture("Flare", "ui/glow", Color.FromHex("FFF3B0")).Sized(size * 0.9f, size * 0.9f).Hidden();
        var text = back.AddLabel("Text", "", size * 0.36f, Kit.Cream).Fill(size * 0.5f, 2, 8, 0).Outlined(Kit.Brown, size * 0.05f);
        text.Wrap = false;
        text.BestFit = true;
        return made.Add(new BattlePassProgressUI
        {
            m_bar = back.Add(new UIProgressBar { m_progressFill = fill, m_fillFlare = flare.Rect, m_progressText = text }),
            m_node = MilestoneNodeObject.AddTo(made, size).Anchor(0, 0.5f).At(size * 0.4f, 0).Get<MilestoneNodeObject>()!,
        });
    }

    /// <summary>Behind the last step the bar stays full; the repeating one has a bar of its own.</summary>
    public void UpdateProgressUI(int progress, int milestone)
    {
        if (Logic is not { } logic)
            return;
        if (logic.IsRepeatMilestone(milestone))
            (milestone, progress) = (logic.GetMaxMilestone, logic.GetMilestoneScore(logic.GetMaxMilestone));
        m_node.UpdateMilestoneText((milestone + 1).ToString(CultureInfo.InvariantCulture));
        m_bar.SetProgress(progress, logic.GetMilestoneScore(milestone), 0);
    }

    /// <summary>On the island there is only this bar, so it goes on for ever.</summary>
    public void UpdateProgressUI_HomeScreen(int progress, int milestone)
    {
        if (Logic is not { } logic)
            return;
        m_node.UpdateMilestoneText(logic.IsRepeatMilestone(milestone) ? "∞" : (milestone + 1).ToString(CultureInfo.InvariantCulture));
        m_bar.SetProgress(progress, logic.GetMilestoneScore(milestone), 0);
    }

    /// <summary>Counts up one step. A full one turns over to the next.</summary>
    public IEnumerator CoAnimateTowardsValue(int milestone, int from, int to, int maxScore, float seconds)
    {
        if (from == to || Logic is not { } logic)
            yield break;
        yield return m_bar.CoAnimateProgress(from, to, maxScore, seconds);
        AudioWrapper.Instance.PostEvent("pass_stamp");
        if (to != maxScore)
            yield break;
        yield return Wait.Seconds(NodeDelay);
        m_node.PlayFilled();
        if (logic.IsLastMilestone(milestone + 1))
            yield break;
        UpdateProgressUI(0, milestone + 1);
        yield return Wait.Seconds(0.3f);
    }

    /// <param name="overflow">The last win brought a stamp more than this step takes.</param>
    public IEnumerator CoAnimateTowardsValue_HomeScreen(int milestone, int from, int to, int maxScore, float seconds, bool overflow)
    {
        if (from == to || Logic is not { } logic)
            yield break;
        yield return m_bar.CoAnimateProgress(from, to, maxScore, seconds);
        AudioWrapper.Instance.PostEvent("pass_stamp");
        if (to != maxScore)
            yield break;
        yield return Wait.Seconds(NodeDelay);
        m_node.PlayFilled();
        UpdateProgressUI_HomeScreen(0, milestone + 1);
        if (!overflow)
            yield break;
        int next = logic.GetMilestoneScore(milestone + 1);
        if (next == 1)
            UpdateProgressUI_HomeScreen(0, milestone + 2);
        else
            yield return m_bar.CoAnimateProgress(0, 1, next, seconds);
    }
}
