using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class LeagueScoreController : Component
{
    public Template? m_scoreTemplate;
    public Template? m_doubleScoreTemplate;
    public int m_scoreIncrement;

    public void ShowScoreAnim() => throw new NotImplementedException();
}
