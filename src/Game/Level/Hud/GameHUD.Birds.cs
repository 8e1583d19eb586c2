using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Birds that events give to a level.</summary>
public sealed partial class GameHUD
{
    private const float SecondsBeforeGuest = 0.1f;

    /// <summary>Somebody greets the player in front of the board, and then their birds drop, the strongest first.</summary>
    /// <param name="greet">Makes whoever comes on the object that it is given, and ends when they have gone.</param>
    /// <param name="rest">Seconds between the greeting and the first bird.</param>
    public IEnumerator BringBirds(
        CrumbixGameLogic rules, GridView view, Inventory.ItemTypes[] birds, Func<SceneObject, IEnumerator> greet, float rest = 0)
    {
        while (!view.IsReadyForGridInput)
            yield return null;
        view.StartStreakIntro();
        var stage = Object.AddBox("Greeting").Fill();
        try
        {
            stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9A8")).Sized(1100, 1100).Object.Add(new Spin { DegreesPerSecond = -20 });
            yield return Wait.Seconds(SecondsBeforeGuest);
            AudioWrapper.Instance.PostEvent("ui_hatchling_invite");
            AudioWrapper.Instance.PostEvent("ui_hatchling_invite_vo");
            yield return greet(stage);
            stage.Remove();
            yield return Wait.Seconds(rest);
            foreach (var bird in birds.OrderDescending())
                yield return DropBird(rules, view, LevelManager.HeroOf(bird));
        }
        finally
        {
            stage.Remove();
            view.CompleteStreakIntro();
        }
    }

    /// <summary>Leaves time to see it before the next one.</summary>
    public static IEnumerator DropBird(CrumbixGameLogic rules, GridView view, TileObject.Type? bird)
    {
        rules.ApplyExtraPowerUps(bird is { } known ? [known] : [], false, true);
        view.ContinueWithStreakPowerups();
        yield return Wait.Seconds(view.m_StreakBoosterDropDelta);
    }
}
