using System.Collections;
using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class StreakFeature : Feature, ILevelOpening, ILevelCompanion, IAfterLevel
{
    int IPlace<ILevelOpening>.Number => 10;

    int IPlace<ILevelCompanion>.Number => 50;

    int IPlace<IAfterLevel>.Number => 10;

    public string? NoteTextId =>
        MiniEventManager.Instance is { IsStreakRunning: true } && GameManager.Instance is { m_currentStreakBenefit: not null } ? "TID_STREAK_GOES_ON" : null;

    public void PrepareLevel(LevelNotes notes)
    {
        if (GameManager.Instance is { } game)
            (game.m_currentStreakBenefit, game.CurrentStreak) = (null, -1);
    }

    public IEnumerator? OpenLevel(GameHUD hud, CrumbixGameLogic rules, GridView view) => hud.coShowStreakStartFlow(rules, view);
}
