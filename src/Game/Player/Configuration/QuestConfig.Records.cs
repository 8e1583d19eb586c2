namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed class Data
    {
        public List<LevelPool> levelPools = [];
        public MiniEventConfig? eventConfig;
    }

    public sealed class LevelPool
    {
        public string? name;
        public List<string>? levels;
    }

    /// <summary>Each event's folder adds the configurations of its kind.</summary>
    public sealed partial class MiniEventConfig;
}
