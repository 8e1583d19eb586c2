namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static bool DreamAutoPlay => MasterConfig.dreamAutoPlay;

    public sealed partial class MasterConfigurationData
    {
        public bool dreamAutoPlay;
    }
}
