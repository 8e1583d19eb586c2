using System.Collections;
using Plumora.Board;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class SuperStreakFeature : Feature, ILevelOpening
{
    public int Number => 20;

    public IEnumerator? OpenLevel(GameHUD hud, CrumbixGameLogic rules, GridView view) => hud.coShowSuperStreakStartFlow(rules, view);
}
