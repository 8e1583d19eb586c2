namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static int MiniEventEnabledAtLevel => MasterConfig.miniEventEnabledAtLevel;
    public static bool MiniEventForceOpen => MasterConfig.miniEventForceOpen;

    public sealed partial class MasterConfigurationData
    {
        public int miniEventEnabledAtLevel;
        public bool miniEventForceOpen;
    }
}
