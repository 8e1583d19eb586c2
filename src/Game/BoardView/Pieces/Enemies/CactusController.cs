using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Is pushed the way that the hit came, and springs back.</summary>
public sealed class CactusController : PieceController
{
    public float m_feedbackTime = 0.25f;
    public float m_feedbackAmpl = 0.5f;

    private Tween? m_push;
    private Vector3 m_rest;

    public void OnDamage(TileObjectView? damagerView, GridViewEventInfo viewEvent)
    {
        if (damagerView?.TileObject is not { } damager)
            return;
        // The next hit may come while it still springs back.
        if (m_push is { IsRunning: true })
            m_push.Cancel();
        else
            m_rest = Transform.LocalPosition;
        var pushed = m_rest + new Vector3(damager.SpeedX, damager.SpeedY, 0) * m_feedbackAmpl;
        m_push = Object.MoveLocal(pushed, m_feedbackTime);
        m_push.OnComplete(() => m_push = Object.MoveLocal(m_rest, m_feedbackTime));
    }

    protected override void FillSlots(TileObjectView view) => view.OnDamage = OnDamage;
}
