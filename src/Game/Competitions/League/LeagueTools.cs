using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Lets testers end leagues, choose the next one, and give points to anybody.</summary>
internal sealed class LeagueTools(DebugPanel panel, SceneObject page)
{
    private const int Points = 500;

    private int m_place = 1;
    private Label m_answer = null!;

    public void Build()
    {
        m_answer = DebugPanel.AddInfo(page, "Leagues", isLeftColumn: false);
        Add("League ends", static () => "league?end=true");
        Add("League: next", static () => $"league?league={(GameProgress.Instance!.GetCurrentLeague() + 1) % GameData.Instance!.GetLeaguesCount()}");
        Add($"League: {Points} to me", static () => $"league?points={Points}");
        panel.AddInputButton(page, "Place", "1", text => m_place = int.TryParse(text, out int place) ? place : m_place);
        Add($"League: {Points} to place", () => $"league?points={Points}&place={m_place}");
        Add("Peak league ends", static () => "peak?end=true");
    }

    private void Add(string title, Func<string> write) => panel.AddButton(page, title, () =>
    {
        m_answer.Text = title + ": …";
        GameClient.Instance!.DebugChangeLeague(write(), (error, _) => m_answer.Text = $"{title}: {(error == GameRequestError.NoError ? "done" : error)}");
    }, static _ => GameClient.Instance != null);
}
