using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Is pushed the way that the hit came, and springs back.</summary>
public sealed class CactusController : PieceController
{
    public float m_feedbackTime = 0.25f;
    public float m_feedbackAmpl = 0.5f;

    public void OnDamage(TileObjectView? damagerView, GridViewEventInfo viewEvent)
    {
        if (damagerView?.TileObject is not { } damager)
            return;
        var rest = Transform.LocalPosition;
        var pushed = rest + new Vector3(damager.SpeedX, damager.SpeedY, 0) * m_feedbackAmpl;
        Object.MoveLocal(pushed, m_feedbackTime).OnComplete(() => Object.MoveLocal(rest, m_feedbackTime));
    }

    protected override void FillSlots(TileObjectView view) => view.OnDamage = OnDamage;
}
