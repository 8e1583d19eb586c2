using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>A node and the line that leads down from it to the next one. The first step has something nicer instead.</summary>
public sealed class MilestoneNode : Component
{
    private const float NodeSize = 112;

    private SceneObject m_firstDecor = null!;
    private UIProgressBar m_progressBar = null!;
    private MilestoneNodeObject m_node = null!;
    private MilestoneNodeObject? m_repeatNode;

    /// <param name="cell">The node stands on its upper edge.</param>
    /// <param name="length">Of the line.</param>
    /// <param name="isRepeat">At the end of the line stands the node of the step that comes again.</param>
    public static MilestoneNode AddTo(SceneObject cell, float length, bool isRepeat)
    {
        var made = cell.AddBox("Way").Anchor(0.5f, 1).Pivot(0.5f, 1).Sized(NodeSize, length);
        var node = made.Add<MilestoneNode>();
        var back = made.AddPicture("Line", null, Color.FromHex("2B6A80").WithAlpha(0.45f)).Span(0.5f, 0, 0.5f, 1, -14, 0, -14, 0).Object;
        var fill = back.AddPicture("Fill", null, Color.FromHex("FFC93C")).Fill(5, 0, 5, 0);
        fill.Fill = FillDirection.TopToBottom;
        var flare = back.AddPicture("Flare", "ui/glow", Color.FromHex("FFF3B0")).Sized(120, 120).Hidden();
        node.m_progressBar = back.Add(new UIProgressBar { m_progressFill = fill, m_fillFlare = flare.Rect, IsDownward = true });
        node.m_firstDecor = made.AddPicture("Start", "battlepass/ticket").Anchor(0.5f, 0.5f).Sized(150, 108).Hidden().Object;
        node.m_node = MilestoneNodeObject.AddTo(made, NodeSize).Anchor(0.5f, 1).Get<MilestoneNodeObject>()!;
        if (isRepeat)
        {
            node.m_repeatNode = MilestoneNodeObject.AddTo(made, NodeSize).Anchor(0.5f, 0).Get<MilestoneNodeObject>()!;
            node.m_repeatNode.UpdateMilestoneText(null);
        }

        return node;
    }

    public void SetupUI(int milestone, bool isFirst)
    {
        m_firstDecor.SetActive(isFirst);
        m_firstDecor.Get<Picture>()!.Sprite = Pictures.Get(GameData.Instance?.BattlePassTicketSprite);
        m_node.Object.SetActive(!isFirst);
        m_progressBar.Object.SetActive(!isFirst);
        m_node.UpdateMilestoneText(milestone.ToString(CultureInfo.InvariantCulture));
    }

    public void SetNodeOn(bool isOn, bool showAnim) => m_node.SetNodeOn(isOn, showAnim);

    public void SetRepeatNodeOn(bool isOn, bool showAnim) => m_repeatNode?.SetNodeOn(isOn, showAnim);

    public void UpdateProgress(bool isFinished) => m_progressBar.SetProgress(isFinished ? 1 : 0);

    /// <summary>The line runs full and lights what is at its end.</summary>
    public IEnumerator FillMilestone(float seconds, MilestoneNode? nextNode)
    {
        yield return m_progressBar.CoAnimateProgress(0, 1, 1, seconds);
        if (nextNode == null)
        {
            SetRepeatNodeOn(true, showAnim: true);
            yield break;
        }

        nextNode.SetNodeOn(true, showAnim: true);
        yield return Wait.Seconds(0.3f);
    }
}
