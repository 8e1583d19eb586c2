using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class MiniEventManager
{
    public bool IsGlintGeneratorRunning => IsEventRunning(QuestConfig.MiniEventType.GlintGenerator);

    public GlintGeneratorLogic? GlintGeneratorLogic => Logic<GlintGeneratorLogic>();
}
