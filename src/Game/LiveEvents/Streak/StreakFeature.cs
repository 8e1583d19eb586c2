using System.Collections;
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class StreakFeature : Feature, ILevelOpening, IAfterLevel
{
    int IPlace<ILevelOpening>.Number => 10;

    int IPlace<IAfterLevel>.Number => 10;

    public string? NoteTextId =>
        MiniEventManager.Instance is { IsStreakRunning: true } && GameManager.Instance is { m_currentStreakBenefit: not null } ? "TID_STREAK_GOES_ON" : null;

    public IEnumerator? OpenLevel(GameHUD hud, CrumbixGameLogic rules, GridView view) => hud.coShowStreakStartFlow(rules, view);
}
