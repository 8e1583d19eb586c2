using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The island's big button that leads to the next level.</summary>
public sealed partial class PlayNextLevelButton : Component
{
    public static Template Template { get; } = new("Play", static made =>
    {
        var button = made.Add<PlayNextLevelButton>();
        made.AddTextButton("Button", "TID_BTN_PLAY", button.OnPlay);
    }, isRect: true);

    public void OnPlay()
    {
        if (PopupManager.Instance?.GetPopup<PopupLevelInfo>() is { } popup)
            popup.Open(null, null);
        else
            LevelManager.StartNextLevelAtOnce();
    }
}
