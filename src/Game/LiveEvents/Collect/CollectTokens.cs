using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

/// <summary>What a won level has collected for the collect event. The operation that books the level takes it along.</summary>
public sealed class CollectTokens : Feature, ILevelCompanion
{
    public const string Name = "Collected";

    public int Number => 20;

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (MiniEventManager.Instance is { IsCollectEventRunning: true } && GameManager.Instance is { } game)
            payout.tokens.Add(new LevelTokens(Name, "icons/star", game.CollectedToken));
    }
}
