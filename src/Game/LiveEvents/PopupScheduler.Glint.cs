using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>Whoever still has the lesson before them learns it there.</summary>
    [ArrivalStep(320, RestHours = 24)]
    public IEnumerator GlintTutorial()
    {
        if (!GameConfig.IsSquareMatchEnabled || UserPrefs.Instance is not { } prefs)
        {
            yield return false;
            yield break;
        }

        bool isShown = prefs.GetString(PopupGlintInfo.KeyGlintPopupShown).Length > 0;
        if (GameProgress.Instance!.LastLevelIndex <= GameConfig.GlintTutorialLevel)
        {
            if (!isShown)
                prefs.SetString(PopupGlintInfo.KeyGlintPopupShown, "shown");
            yield return false;
            yield break;
        }

        if (isShown || Popups.GetPopup<PopupGlintInfo>() is not { } popup)
            yield break;
        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }
}
