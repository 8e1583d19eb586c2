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

        /// <summary>With the button that it shows first, or by going back.</summary>
        private void Answer(PopupBase popup)
        {
            if (popup.Object.GetAllBelow<Button>().Find(static button => button.IsMain) is { } main)
                stage.Tap(main.Rect);
            else
                stage.PressBack();
        }

        /// <summary>Buys moves as long as the gems last; then it gives up and tries again.</summary>
        public void GoOnOrTryAgain()
        {
            var popup = stage.WaitFor<PopupOutOfTurns>();
            stage.Tap(popup, "Buy");
            stage.World.StepSeconds(0.5);
            if (popup.IsOpened)
                stage.Tap(stage.GiveUp(), "Play");
            Assert.True(stage.World.StepUntil(() => stage.Level.IsPlayerMoveState, 900));
        }

        /// <summary>To the island, or on from the first level.</summary>
        public void LeaveParty()
        {
            var popup = stage.WaitFor<PopupLevelComplete>();
            stage.Tap(popup, popup.Object.FindDeep("Island")!.IsActive ? "Island" : "Next");
            Assert.True(stage.World.StepUntil(() => popup.IsClosed, 900), "The party doesn't end");
        }

        /// <summary>Presses play on the island, after whatever somebody there wants first.</summary>
        public PopupLevelInfo OpenLevel()
        {
            for (int second = 0; second < 120 && !stage.Popups.IsPopupOpen<PopupLevelInfo>(); second++)
            {
                stage.World.StepSeconds(1);
                if (stage.Popups.IsGlobalInputBlocked || stage.Popups.Transition.IsActive)
                    continue;
                if (stage.Popups.PopupRoot.GetAllBelow<PopupBase>().LastOrDefault(static popup => popup.IsOpened) is { } popup)
                    stage.Answer(popup);
                else if (World.Current.Scenes.FindComponent<PlayNextLevelButton>() is { IsRunning: true } button)
                    stage.Tap(button.Rect);
            }

            return stage.WaitFor<PopupLevelInfo>();
        }

        public void PlayFromIsland()
        {
            stage.Tap(stage.OpenLevel(), "Play");
            Assert.True(stage.World.StepUntil(static () => LevelManager.Instance != null, 900), "The level doesn't begin");
            Assert.True(stage.WaitForInput());
        }
    }
}
