namespace Plumora.Game.BoardView;

/// <summary>A character that is part of the suggested move waves for attention.</summary>
public sealed class HintController : PieceController
{
    public string m_animHint = "";
    public string m_animHintInWater = "";

    public void OnStartHint()
    {
        m_view!.OnStopActivities();
        Animation?.SetAnimation(0, m_view.IsInWater ? m_animHintInWater : m_animHint, true);
    }

    /// <summary>A hint that something else has replaced is left alone.</summary>
    public void OnStopHint()
    {
        string current = m_view!.GetCurrentAnimationName();
        if (current == m_animHintInWater || current == m_animHint)
            m_view.OnStartActivities();
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStartHint = OnStartHint;
        view.OnStopHint = OnStopHint;
    }
}
