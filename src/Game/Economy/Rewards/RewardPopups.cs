using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;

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

        /// <summary>What an offer has brought leaves its chest in front of it. The mask keeps touches from the offer meanwhile.</summary>
        public IEnumerator CoUnboxOffer(GachaGiftItem[] rewards, SceneObject mask)
        {
            manager.GetPopup<PopupWait>()?.Close();
            mask.SetActive(true);
            manager.ShowCounters();
            yield return manager.ChestUnboxer.CoUnboxRewards(rewards, isChestWithLocks: true, playAudio: true, autoClaim: false);
            mask.SetActive(false);
            manager.ChestUnboxer.Cleanup();
        }

        public void ResetFastForwardController() => manager.FastForward.TurnOff();
    }
}
