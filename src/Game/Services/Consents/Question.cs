using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>
/// Popups that a login waits for. Each is opened as soon as popups may open, and again when something else than the player
/// has closed it.
/// </summary>
public static class Question
{
    private const string StartScreen = "Start", Level = "Level";

    /// <summary>Nobody is busy with a level. A game without a start screen has no better place for a question, though.</summary>
    public static bool IsCalm => World.Current.Scenes is var scenes && (scenes.Active.Name != Level || !scenes.Names.Contains(StartScreen));

    /// <summary>Something that the player hasn't asked for may come now.</summary>
    public static bool IsWelcome => IsCalm && PopupManager.Instance is { IsAnyPopupOpen: false, IsAnyPopupOpening: false };

    public static IEnumerator Ask<T>(Action<T> open, Func<bool> isAnswered) where T : PopupBase
    {
        while (!isAnswered())
        {
            if (PopupManager.Instance is { CanOpenPopups: true } popups)
            {
                if (popups.GetPopup<T>() is not { } popup)
                {
                    Log.Warning($"Question :: there is no {typeof(T).Name}");
                    yield break;
                }

                if (popup.IsClosed)
                    open(popup);
            }

            yield return null;
        }
    }

    /// <summary>
    /// The same for a question that the player hasn't asked for: it comes between levels, when nothing else is open. Whoever connects an account is
    /// asked to wait until then, though, and would wait for ever.
    /// </summary>
    public static IEnumerator AskBetweenLevels<T>(Action<T> open, Func<bool> isAnswered) where T : PopupBase
    {
        yield return Wait.Until(static () => IsWelcome || IsCalm && Hatch.Services is { IsConnectingAccount: true });
        yield return Ask(open, isAnswered);
    }
}
