using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class CollectFeature : Feature, ILevelCompanion
{
    /// <summary>The operation that books a level takes them along.</summary>
    public const string Tokens = "Collected";

    int IPlace<ILevelCompanion>.Number => 0;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetTokenAmount();

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (MiniEventManager.Instance is { IsCollectEventRunning: true } && GameManager.Instance is { } game)
            payout.tokens.Add(new LevelTokens(Tokens, "icons/star", game.CollectedToken));
    }
}
