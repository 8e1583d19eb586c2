using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public sealed partial class GameHUD
{
    private const float MostSecondsOfSuperStreak = 6;

    public IEnumerator coShowSuperStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        if (GameManager.Instance is { CurrentSuperStreakBenefit.boosters: { Length: > 0 } birds } && LevelManager.Instance?.DoesCurrentLevelhaveTutorial() != true)
            yield return BringBirds(rules, view, birds, FightForSuperStreak);
    }

    private static IEnumerator FightForSuperStreak(SceneObject stage)
    {
        bool isOver = false;
        var fighter = stage.AddBox("Hatchling").Sized(0, 0).At(0, -230).Scaled(4).Add<Figure>().Load("hatchling", "balloonist");
        fighter.SetAnimation(0, "battle_in", true);
        fighter.Completed += _ => isOver = true;
        yield return Wait.UntilOrTimeout(() => isOver, MostSecondsOfSuperStreak, "the super streak's hatchling");
    }
}
