using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public GlintGeneratorConfig[]? glintGeneratorConfigs;
    }

    public sealed class GlintGeneratorConfig
    {
        public string? id;
        public GlintGeneratorAffectedArea affectedArea;

        /// <summary>So many levels of the saga come before it.</summary>
        public int fromLevel;
    }
}
