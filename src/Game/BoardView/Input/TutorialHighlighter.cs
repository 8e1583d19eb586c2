using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class TutorialHighlighter : Component
{
    public float m_matchablesTutorialAlpha = 0.1f;
    public float m_tileAlpha = 0.3f;

    public float MatchableAlpha => m_matchablesTutorialAlpha;
    public bool IsDimmedOnStart() => throw new NotImplementedException();
    public bool IsDimmedByTutorial() => throw new NotImplementedException();
}
