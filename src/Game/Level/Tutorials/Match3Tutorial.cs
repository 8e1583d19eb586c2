using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Leads a newcomer through a level.</summary>
public partial class Match3Tutorial : Component
{
    public bool m_isOutsideInputAllowed;

    public virtual bool IsForcedMoveActive => false;

    public virtual bool IsOver => true;

    public virtual bool IsAllowedByTutorial(IntVec2 cell) => true;

    public virtual bool IsHighlightedByTutorial(IntVec2 cell) => true;

    public virtual void Construct() { }

    public virtual void SetCurrentTurn(int index) { }

    public virtual void Advance() { }
}
