using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Competitions;

/// <summary>Lets testers begin a bingo in teams whatever the calendar says, give bingos to anybody, and call the others in.</summary>
public sealed class TeamBingoFeature : Feature, IHasEventTools
{
    private const int Minutes = 3 * 24 * 60;

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        var tools = new CompetitionTools(panel, page, "Team bingo");
        tools.Add("Bingo in teams begins", $"bingo?team=true&minutes={Minutes}");
        tools.Add("Bingo for one begins", $"bingo?team=false&minutes={Minutes}");
        tools.AddPoints("Team: a bingo", "bingo?bingos=1");
        tools.Add("Team: the others look in", "bingo?visit=true");
    }
}
