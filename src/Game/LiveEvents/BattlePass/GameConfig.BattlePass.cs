namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static bool ThemeBattlePass_IsEnabled => MasterConfig.ThemeBattlePass_isEnabled;

    public sealed partial class MasterConfigurationData
    {
        public bool ThemeBattlePass_isEnabled;
    }
}
