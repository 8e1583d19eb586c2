using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Stands before a level and shows its goals.</summary>
public sealed partial class PopupLevelInfo : PopupBase
{
    /// <summary>From inside a level, play begins it anew instead of opening its scene.</summary>
    public void Open(Action? onRestart, Action? onExitClosing)
    {
        if (onRestart != null)
            onRestart();
        else
            GameManager.Instance?.StartLevel(false);
    }
}
