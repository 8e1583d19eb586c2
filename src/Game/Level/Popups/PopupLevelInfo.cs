using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Stands before a level and shows its goals.</summary>
public sealed partial class PopupLevelInfo : PopupBase
{
    public enum Mode
    {
        Idle = 0,

        /// <summary>Opens without a way to play, and the boosters are set free one after the other.</summary>
        UnlockBoosters = 1,
    }

    private Mode m_mode;

    public Button? PlayButton { get; private set; }

    public static bool IsQuestMode => GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Event };

    /// <summary>Before it opens.</summary>
    public void SetMode(Mode mode) => m_mode = mode;

    /// <summary>From inside a level, play begins it anew instead of opening its scene.</summary>
    public void Open(Action? onRestart, Action? onExitClosing)
    {
        if (onRestart != null)
            onRestart();
        else
            GameManager.Instance?.StartLevel(false);
    }
}
