using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyFeature : Feature, ILevelCompanion, IAtStake, IHasIslandButtons, IHasEventTools
{
    private const string Party = "party";
    private const string Points = "partyPoints";

    int IPlace<ILevelCompanion>.Number => 140;

    int IPlace<IAtStake>.Number => 90;

    int IPlace<IHasIslandButtons>.Number => 45;

    public IEnumerable<IslandButton> IslandButtons =>
        [new(IslandButton.Place.Events, ColorPartyButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.ColorParty))];

    /// <summary>Only who stands on a board collects.</summary>
    internal static ColorPartyLogic? Joined => MiniEventManager.Instance is { IsColorPartyRunning: true, ColorPartyLogic: { CanSendColorPartyPoint: true } logic } ? logic : null;

    /// <summary>The others may be found while the level is played.</summary>
    public void PrepareLevel(LevelNotes notes) =>
        notes[Party] = MiniEventManager.Instance is { IsColorPartyRunning: true, ColorPartyLogic: { CompetitionJoined: true } logic } ? logic.StartTime : null;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes)
    {
        GameManager.Instance?.ResetColorPartyTokenAmount();
        notes[Points] = null;
    }

    /// <summary>
    /// Birds of the last move, and those that the moves left over will bring, count before they are seen, for whoever closes or skips the celebration.
    /// </summary>
    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (Joined is not { } logic || GameManager.Instance is not { } game)
            return;
        int birds = LevelManager.Instance is { } level ? level.BirdsToCome + level.GridView.CountHatching(IsFromMatch) : 0;
        int points = game.CollectedColorPartyToken + birds * logic.PointPerBird;
        notes[Points] = Math.Max(notes[Points] ?? 0, points);
        payout.tokens.Add(new LevelTokens("Colours", "colorParty/drop", (int)notes[Points]!));
    }

    public void BookWin(WonLevel win)
    {
        if (Joined is { } logic && win.notes[Party] == logic.StartTime)
            logic.SendColorPartyPointCollectedOperation((int)(win.notes[Points] ?? 0));
    }

    public Stake? GetStake(LevelNotes notes) => MiniEventManager.Instance is { IsColorPartyRunning: true } && GameManager.Instance is { CollectedColorPartyToken: > 0 } game
        ? new Stake(PopupOutOfTurns.MakeRow("Colours", "colorParty/drop", game.CollectedColorPartyToken))
        : null;

    private static bool IsFromMatch(TileObject bird) => bird is { IsCollectColorPartyToken: true, Creator: not TileObject.Creators.LevelEndExtraBooster };

    public void AddTools(DebugPanel panel, SceneObject page) => new CompetitionTools(panel, page, "Party").AddPoints("Party: 50 points", "party?points=50");
}
