using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Level;

/// <summary>Stops the game's time and asks what next. The back key does the same.</summary>
public sealed class PauseButton : Component
{
    public static PauseButton AddTo(SceneObject parent)
    {
        var face = parent.AddButton("Pause", "ui/button_round").Sized(128, 138);
        face.Content!.Object.AddPicture("Icon", "icons/pause").At(0, 6).Sized(88, 88);
        var pause = face.Object.Add<PauseButton>();
        face.Clicked += pause.OnPressed;
        return pause;
    }

    public void OnPressed()
    {
        if (PopupManager.Instance is not { Transition.IsActive: false })
            return;
        Sounds.ButtonPress();
        // During a lesson the button itself is hidden.
        GameHUD.Instance!.StartRoutine(OpenPopup());
    }

    protected override void OnCreate() => EventManager.ConnectFor(this, Events.BackButtonPressed, OnBackButtonPressed);

    private void OnBackButtonPressed()
    {
        if (GameHUD.Instance is { CanPause: true })
            OnPressed();
    }

    private static IEnumerator OpenPopup()
    {
        yield return Wait.EndOfFrame;
        // A log that is sent later shows the board as it was.
        ExceptionsLog.Instance?.Logger.GetScreeshotBeforeOpeningDebugMenu();
        EventManager.SendSimpleEvent(Events.HidePauseButton);
        LevelManager.Instance?.OpenPausePopup();
    }
}
