using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>A bird is happy about the won level.</summary>
public class CheerController : PieceController
{
    public string[] m_animCheer = [];
    public string[] m_audioEvents = [];
    public string m_animCheerInWater = "";

    public virtual void OnCheer()
    {
        var view = m_view!;
        view.OnStopActivities();
        if (view.IsInWater)
        {
            Animation?.PlayAnimation(m_animCheerInWater, true);
            return;
        }

        if (m_animCheer.Length == 0)
            return;
        int index = LookRandom.Next(m_animCheer.Length);
        Animation?.PlayAnimation(m_animCheer[index], true);
        if (m_audioEvents.Length > 0)
            AudioWrapper.Instance.PostEvent(m_audioEvents[index < m_audioEvents.Length ? index : 0], Object);
    }

    protected override void FillSlots(TileObjectView view) => view.OnCheer = OnCheer;
}
