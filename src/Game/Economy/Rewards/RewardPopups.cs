using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>The presenter of rewards and the hurry through them, kept with the popup manager.</summary>
public static class RewardPopups
{
    extension(PopupManager manager)
    {
        public ChestUnboxer ChestUnboxer => manager.Companion<ChestUnboxer>()!;

        public FastForwardController FastForward => manager.Companion<FastForwardController>()!;

        public void ResetFastForwardController() => manager.FastForward.TurnOff();
    }
}
