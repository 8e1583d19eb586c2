using System.Collections;
using Plumora.Board;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Birds that events give to a level, at its start and on the way.</summary>
public sealed partial class GameHUD
{
    public IEnumerator CoShowStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        view.HasCompletedStreakIntro = true;
        EventManager.SendSimpleEvent(Events.PlacingStreakPowerUpsCompleted);
        yield break;
    }

    public IEnumerator CoShowSuperStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        yield break;
    }

    public IEnumerator CoSpawnGlint(CrumbixGameLogic rules, GridView view, int count)
    {
        yield break;
    }
}
