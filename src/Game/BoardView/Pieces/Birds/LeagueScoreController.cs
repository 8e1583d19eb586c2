using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;

namespace Plumora.Game.BoardView;

/// <summary>League points that pop up over a bird.</summary>
public sealed class LeagueScoreController : Component
{
    private const float ShownFor = 5;

    public Template? m_scoreTemplate;
    public Template? m_doubleScoreTemplate;
    public int m_scoreIncrement;

    private static bool IsDouble => GameManager.Instance?.IsDoubleScoreActiveInCurrentLevel ?? false;

    /// <summary>What a start of this bird brings.</summary>
    public int Score => InThisLevel(m_scoreIncrement);

    internal static int InThisLevel(int points) => points * (IsDouble ? 2 : 1);

    public void ShowScoreAnim()
    {
        if (m_scoreTemplate == null)
        {
            Log.Error("LeagueScoreController :: score template is not defined");
            return;
        }

        CollectTokenController.Show(
            IsDouble ? m_doubleScoreTemplate ?? m_scoreTemplate : m_scoreTemplate, Transform.Position + new Vector3(0, 0, -44), ShownFor);
        GameManager.Instance?.AddLeagueScore(Score);
    }
}
