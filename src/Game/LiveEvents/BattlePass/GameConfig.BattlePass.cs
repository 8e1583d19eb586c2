using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    /// <summary>
    /// The configuration dresses every pass. A single one brings its look along in its own record, so that it changes with the pass and
    /// never in the middle of one.
    /// </summary>
    public static bool ThemeBattlePass_IsEnabled => MasterConfig.ThemeBattlePass_isEnabled || MiniEventManager.Instance is { BattlePassLogic.IsThemed: true };

    public sealed partial class MasterConfigurationData
    {
        public bool ThemeBattlePass_isEnabled;
    }
}
