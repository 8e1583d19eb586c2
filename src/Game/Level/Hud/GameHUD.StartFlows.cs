using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Birds that events give to a level, at its start and on the way.</summary>
public sealed partial class GameHUD
{
    private const float SecondsBeforeHatchling = 0.1f;
    private const float MostSecondsOfHatchling = 6;
    private const string SeenGlintKey = "SEEN_GLINT_GENERATOR_FTUE_POPUP";

    /// <summary>This device has shown what the generator event's birds are.</summary>
    public static bool SEEN_GLINT_GENERATOR_FTUE_POPUP
    {
        get => bool.TryParse(World.Current.Settings.GetText(SeenGlintKey, "false"), out bool isSeen) && isSeen;
        set => World.Current.Settings.SetText(SeenGlintKey, value.ToString());
    }

    public IEnumerator coShowStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        var benefit = GameManager.Instance?.m_currentStreakBenefit;
        if (benefit == null)
        {
            EndIntroduction(view);
            yield break;
        }

        if (benefit.boosters is not { Length: > 0 } boosters)
            yield break;
        while (!view.IsReadyForGridInput)
            yield return null;

        view.StartStreakIntro();
        var picture = m_streakHatchling.Object;
        if (IslandData.Instance?.GetHatchlingInfoByOutfitId(benefit.outfitId) is { } hatchling)
            m_streakHatchling.SetHatchling(hatchling, benefit.outfitId);
        m_buff.SetActive(true);
        float scale = picture.Transform.LocalScale.X;
        picture.Transform.SetScale(0.01f);
        yield return Wait.Seconds(SecondsBeforeHatchling);

        picture.SetActive(true);
        World.Tweens.Value(picture, 0, 1, view.m_StreakTransitionIn, now => picture.Transform.SetScale(scale * now)).SetEase(view.m_StreakHatchlingInTween);
        PostInvitation();
        yield return Wait.Seconds(view.m_StreakTransitionIn);
        m_streakHatchling.SetAnimation(0, "LOOP_SING_2_PLAYFUL", true);
        yield return Wait.Seconds(view.m_StreakHatchlingDuration);
        m_streakHatchling.Idle();
        World.Tweens.Value(picture, 1, 0, view.m_StreakTransitionOut, now => picture.Transform.SetScale(scale * now)).SetEase(view.m_StreakHatchlingOutTween);
        yield return Wait.Seconds(view.m_StreakTransitionOut);
        picture.SetActive(false);
        picture.Transform.SetScale(scale);
        m_buff.SetActive(false);
        yield return Wait.Seconds(view.m_StreakDelayBeforeBoosters);
        yield return DropBirds(rules, view, boosters);
    }

    public IEnumerator coShowSuperStreakStartFlow(CrumbixGameLogic rules, GridView view)
    {
        var benefit = GameManager.Instance?.CurrentSuperStreakBenefit;
        if (benefit == null)
        {
            EndIntroduction(view);
            yield break;
        }

        if (benefit.boosters is not { Length: > 0 } boosters)
            yield break;
        while (!view.IsReadyForGridInput)
            yield return null;

        view.StartStreakIntro();
        m_buff.SetActive(true);
        yield return Wait.Seconds(SecondsBeforeHatchling);
        var hatchling = m_superStreakHatchling;
        bool isOver = false;
        hatchling.Object.SetActive(true);
        hatchling.ClearCompletedHandlers();
        hatchling.SetAnimation(0, "battle_in", true);
        hatchling.Completed += _ => isOver = true;
        PostInvitation();
        yield return Wait.UntilOrTimeout(() => isOver, MostSecondsOfHatchling, "the super streak's hatchling");
        hatchling.ClearCompletedHandlers();
        hatchling.Object.SetActive(false);
        m_buff.SetActive(false);
        yield return DropBirds(rules, view, boosters);
    }

    /// <summary>The generator event's meter is full.</summary>
    public IEnumerator coSpawnGlint(CrumbixGameLogic rules, GridView view, int count)
    {
        view.StartSpawnGlint();
        while (!view.IsIdle)
            yield return null;
        if (GameManager.Instance is not { CanAddGlintGeneratorScore: true } game)
        {
            view.CompleteSpawnGlint();
            yield return null;
            yield break;
        }

        for (int i = 0; i < count; i++)
        {
            rules.ApplyExtraPowerUps([TileObject.Type.Hero4], false, true);
            view.ContinueWithStreakPowerups();
            yield return Wait.Seconds(view.m_StreakBoosterDropDelta);
        }

        view.CompleteSpawnGlint();
        game.ResetGlintGeneratorScore();
        if (SEEN_GLINT_GENERATOR_FTUE_POPUP)
            yield break;
        PopupManager.Instance?.GetPopup<PopupGlintFTUE>()?.Open();
        SEEN_GLINT_GENERATOR_FTUE_POPUP = true;
    }

    private static void PostInvitation()
    {
        AudioWrapper.Instance.PostEvent("ui_hatchling_invite");
        AudioWrapper.Instance.PostEvent("ui_hatchling_invite_vo");
    }

    /// <summary>The strongest first.</summary>
    private static IEnumerator DropBirds(CrumbixGameLogic rules, GridView view, Inventory.ItemTypes[] boosters)
    {
        foreach (var booster in boosters.OrderDescending())
        {
            TileObject.Type[] heroes = booster switch
            {
                Inventory.ItemTypes.InGameBoosterThudra => [TileObject.Type.Hero2],
                Inventory.ItemTypes.InGameBoosterVexel => [TileObject.Type.Hero3],
                Inventory.ItemTypes.InGameBoosterPyrra => [TileObject.Type.Hero1],
                _ => [],
            };
            rules.ApplyExtraPowerUps([.. heroes], false, true);
            view.ContinueWithStreakPowerups();
            yield return Wait.Seconds(view.m_StreakBoosterDropDelta);
        }

        view.CompleteStreakIntro();
        EndIntroduction(view);
    }

    private static void EndIntroduction(GridView view)
    {
        view.HasCompletedStreakIntro = true;
        EventManager.SendSimpleEvent(Events.PlacingStreakPowerUpsCompleted);
    }
}
