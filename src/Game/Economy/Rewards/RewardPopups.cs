using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Economy;

/// <summary>The presenter of rewards and the hurry through them, kept with the popup manager.</summary>
public static class RewardPopups
{
    extension(PopupManager manager)
    {
        public ChestUnboxer ChestUnboxer => manager.Companion<ChestUnboxer>()!;

        public FastForwardController FastForward => manager.Companion<FastForwardController>()!;

        /// <summary>All counters that rewards fly to, in front of what covers the popups. The caller has noted how the bar stood before.</summary>
        public void ShowCounters()
        {
            manager.ShowStatusBar();
            manager.BringStatusBarToFront();
            manager.StatusBar.PresetFull();
            manager.StatusBar.GemShopButton.Object.SetActive(false);
        }

        public void ResetFastForwardController() => manager.FastForward.TurnOff();
    }
}
