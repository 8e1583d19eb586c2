using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Lets testers begin a bingo in teams whatever the calendar says, give bingos to anybody, and call the others in.</summary>
public sealed class TeamBingoFeature : Feature, IHasEventTools
{
    private const int Minutes = 3 * 24 * 60;

    private int m_place = 1;

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        var answer = DebugPanel.AddInfo(page, "Team bingo", isLeftColumn: false);
        Add("Bingo in teams begins", static () => $"team=true&minutes={Minutes}");
        Add("Bingo for one begins", static () => $"team=false&minutes={Minutes}");
        Add("Team: a bingo to me", static () => "bingos=1");
        panel.AddInputButton(page, "Place among all", "1", text => m_place = int.TryParse(text, out int place) ? place : m_place);
        Add("Team: 5 bingos to place", () => $"bingos=5&place={m_place}");
        Add("Team: the others look in", static () => "visit=true");

        void Add(string title, Func<string> write) => panel.AddButton(page, title, () =>
        {
            answer.Text = title + ": …";
            GameClient.Instance!.DebugChangeTeamBingo(write(), (error, _) => answer.Text = $"{title}: {(error == GameRequestError.NoError ? "done" : error)}");
        }, static _ => GameClient.Instance != null);
    }
}
