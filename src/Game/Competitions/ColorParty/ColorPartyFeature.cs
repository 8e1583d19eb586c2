using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyFeature : Feature, ILevelCompanion
{
    int IPlace<ILevelCompanion>.Number => 140;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetColorPartyTokenAmount();

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (MiniEventManager.Instance is { IsColorPartyRunning: true } && GameManager.Instance is { } game)
            payout.tokens.Add(new LevelTokens("Colours", "icons/color_remover", game.CollectedColorPartyToken));
    }
}
