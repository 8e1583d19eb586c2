using Plumora.Game.LiveEvents;

namespace srv;

public partial class MiniEventInfo
{
    public GlintGeneratorAffectedArea affectedArea;
    public int streakProgress;
}
