using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Competitions;

/// <summary>The points of a won level for the colour party.</summary>
public sealed class ColorPartyTokens : Feature, ILevelCompanion
{
    public const string Name = "Colours";

    public int Number => 140;

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (MiniEventManager.Instance is { IsColorPartyRunning: true } && GameManager.Instance is { } game)
            payout.tokens.Add(new LevelTokens(Name, "icons/color_remover", game.CollectedColorPartyToken));
    }
}
