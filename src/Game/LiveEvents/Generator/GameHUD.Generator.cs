using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Level;

public sealed partial class GameHUD
{
    private const string SeenGlintKey = "SEEN_GLINT_GENERATOR_FTUE_POPUP";

    /// <summary>This device has shown what the generator event's birds are.</summary>
    public static bool SEEN_GLINT_GENERATOR_FTUE_POPUP
    {
        get => bool.TryParse(World.Current.Settings.GetText(SeenGlintKey, "false"), out bool isSeen) && isSeen;
        set
        {
            World.Current.Settings.SetText(SeenGlintKey, value.ToString());
            World.Current.Settings.Save();
        }
    }

    /// <summary>Once all is won, nobody needs more birds, and the party doesn't wait for them.</summary>
    public IEnumerator coSpawnGlint(CrumbixGameLogic rules, GridView view, int count)
    {
        view.StartSpawnGlint();
        try
        {
            while (!view.IsIdle)
                yield return null;
            for (int i = 0; i < count && !IsWon(); i++)
                yield return DropBird(rules, view, TileObject.Type.Hero4);
        }
        finally
        {
            view.CompleteSpawnGlint();
        }

        if (IsWon())
            yield break;
        GameManager.Instance!.ResetGlintGeneratorScore();
        if (SEEN_GLINT_GENERATOR_FTUE_POPUP)
            yield break;
        PopupManager.Instance?.GetPopup<PopupGlintFTUE>()?.Open();
        SEEN_GLINT_GENERATOR_FTUE_POPUP = true;

        // The rules close the machine only after the last turn was seen, and by then birds would be on their way.
        bool IsWon() => rules.LevelWinCondition is { IsGameWon: true } || GameManager.Instance is not { CanAddGlintGeneratorScore: true };
    }
}
