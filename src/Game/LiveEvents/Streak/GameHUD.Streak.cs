/*
 * Plays the streak's scene before a level. coShowStreakStartFlow decides whether there is one and
 * gives BringBirds the birds and a routine for the singer. That routine grows, sings and shrinks
 * on the stage it receives, timed by the grid view.
 */
using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Hatchlings;
using srv;

namespace Plumora.Game.Level;

public sealed partial class GameHUD
{
    private const float SingerSize = 560;

    /// <summary>The hatchling that wears the streak's outfit sings, and sends its birds.</summary>
    public IEnumerator coShowStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        // Without boosters the routine ends at once. A missing LevelManager doesn't count as a
        // tutorial, because null != true holds.
        if (App.GameManager.Instance is { m_currentStreakBenefit: { boosters: { Length: > 0 } birds } benefit } && LevelManager.Instance?.DoesCurrentLevelhaveTutorial() != true)
            yield return BringBirds(rules, view, birds, stage => SingForStreak(stage, view, benefit), view.m_StreakDelayBeforeBoosters);
    }

    private static IEnumerator SingForStreak(SceneObject stage, GridView view, StreakBenefitInfo benefit)
    {
        var singer = stage.AddBox("Hatchling").Sized(SingerSize, SingerSize).Add<SkeletonHatchlingGraphic>();
        singer.SetWearer(benefit.outfitId);
        yield return Grow(0, 1, view.m_StreakTransitionIn, view.m_StreakHatchlingInTween);
        singer.SetAnimation(0, "LOOP_SING_2_PLAYFUL", true);
        yield return Wait.Seconds(view.m_StreakHatchlingDuration);
        singer.Idle();
        yield return Grow(1, 0, view.m_StreakTransitionOut, view.m_StreakHatchlingOutTween);

        IWait Grow(float from, float to, float seconds, Ease ease)
        {
            // The first scale is set at once instead of at the tween's first step. The tween runs
            // by itself; the returned wait of equal length holds the caller until it is over.
            singer.Transform.SetScale(from);
            singer.World.Tweens.Value(singer.Object, from, to, seconds, singer.Transform.SetScale).SetEase(ease);
            return Wait.Seconds(seconds);
        }
    }
}
