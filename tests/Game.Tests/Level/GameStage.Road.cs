using Plumora.Engine;
using Plumora.Game.Economy;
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

        /// <summary>Buys moves as long as the gems last; then it gives up and tries again.</summary>
        public void GoOnOrTryAgain()
        {
            var popup = stage.WaitFor<PopupOutOfTurns>();
            stage.Tap(popup, "Buy");
            stage.World.StepSeconds(0.5);
            // Without gems it is led into the shop.
            for (int i = 0; i < 9 && stage.Popups.IsPopupOpen<PopupShop>(); i++)
            {
                stage.PressBack();
                stage.World.StepSeconds(1);
            }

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
            Assert.True(stage.World.StepUntil(static () => World.Current.Scenes.FindComponent<PlayNextLevelButton>() != null, 900));
            stage.SettleAtHome();
            stage.Tap(World.Current.Scenes.FindComponent<PlayNextLevelButton>()!.Rect);
            return stage.WaitFor<PopupLevelInfo>();
        }

        public void PlayFromIsland()
        {
            var popup = stage.OpenLevel();
            // Boosters may be set free first.
            Assert.True(stage.World.StepUntil(() => popup.PlayButton.Object.IsActive && !stage.Popups.IsGlobalInputBlocked, 600));
            stage.World.Step();
            stage.Tap(popup, "Play");
            Assert.True(stage.World.StepUntil(static () => LevelManager.Instance != null, 900), "The level doesn't begin");
            Assert.True(stage.WaitForInput());
        }
    }
}
