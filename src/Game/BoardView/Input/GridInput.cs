using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Turns touches into moves, and plays by itself when asked to.</summary>
public sealed class GridInput : StateBehaviour
{
    public bool useAutoPlay;
    public float autoMoveDelay = 1;
    public int m_tutorialAllowedDirFlags = -1;

    public void SetHoldDelay(float timeout) => throw new NotImplementedException();
    public void SetAllowedByTutorial(int dirFlags) => throw new NotImplementedException();
}
