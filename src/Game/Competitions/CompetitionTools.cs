using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Lets testers change what the server knows of a competition: end it, or give points to anybody.</summary>
internal sealed class CompetitionTools(DebugPanel panel, SceneObject page, string name)
{
    private readonly Label m_answer = DebugPanel.AddInfo(page, name, isLeftColumn: false);
    private int m_place = 1;

    public void Add(string title, string change) => Add(title, () => change);

    public void Add(string title, Func<string> write) => panel.AddButton(page, title, () =>
    {
        m_answer.Text = title + ": …";
        GameClient.Instance!.DebugChangeLeague(write(), (error, reason) =>
            m_answer.Text = $"{title}: {(error == GameRequestError.NoError ? "done" : reason.Length > 0 ? reason : error.ToString())}");
    }, static _ => GameClient.Instance != null);

    /// <summary>For the player, and for whoever stands on the place that the tester has typed.</summary>
    public void AddPoints(string title, string change)
    {
        Add(title + " to me", change);
        panel.AddInputButton(page, name + ", place", "1", text => m_place = int.TryParse(text, out int place) ? place : m_place);
        Add(title + " to place", () => $"{change}&place={m_place}");
    }
}
