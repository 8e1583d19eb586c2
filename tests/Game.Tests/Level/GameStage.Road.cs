using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game;

/// <summary>The steps that a player takes between two levels, each by a tap on what is seen.</summary>
public static class RoadOfALevel
{
    extension(GameStage stage)
    {
        public T WaitFor<T>(int frames = 1800) where T : PopupBase
        {
            Assert.True(stage.World.StepUntil(() => stage.Popups.IsPopupOpen<T>() && stage.Get<T>().IsOpened, frames), typeof(T).Name + " doesn't open");
            // It takes touches from the next frame on.
            stage.World.Step();
            return stage.Get<T>();
        }

        /// <summary>From the popup that offers more moves to the one that offers another try.</summary>
        public PopupLevelInfo GiveUp()
        {
            var popup = stage.WaitFor<PopupOutOfTurns>();
            while (popup is { IsOpened: true, ActionInProgress: false })
            {
                stage.Tap(popup, popup.Object.FindDeep("Close")!.IsActive ? "Close" : "Give up");
                stage.World.StepSeconds(0.3);
            }

            return stage.WaitFor<PopupLevelInfo>();
        }

        /// <summary>Presses play on the island and in the popup behind it.</summary>
        public void PlayFromIsland()
        {
            Assert.True(stage.World.StepUntil(() => PlayButton() != null && !stage.Popups.IsGlobalInputBlocked && !stage.Popups.Transition.IsActive, 900));
            stage.Tap(PlayButton()!.Rect);
            stage.Tap(stage.WaitFor<PopupLevelInfo>(), "Play");
            Assert.True(stage.World.StepUntil(static () => LevelManager.Instance != null, 900), "The level doesn't begin");
            Assert.True(stage.WaitForInput());
        }
    }

    private static PlayNextLevelButton? PlayButton() => World.Current.Scenes.FindComponent<PlayNextLevelButton>();
}
