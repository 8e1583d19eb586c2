using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// Has a part in the course of every level. All are called by number; which event runs, and whether it counts in this mode of
/// play, each knows itself. The server counts on the order in which a win is booked: the tokens of raid (30) and bingo (40), streak (50),
/// super streak (60), generator (70), treasure hunt (80), the ways through dive (90) and raid (100), battle pass (110), micro
/// missions (120) and their race (121), piggy bank (130), colour party (140).
/// </summary>
public interface ILevelCompanion : IPlace<ILevelCompanion>
{
    /// <summary>
    /// Before each attempt. What is stored and sent here is as if the level were lost, since the player may close the game in it;
    /// what a win needs goes into the notes.
    /// </summary>
    void PrepareLevel(LevelNotes notes) { }

    /// <summary>The rules are made and set up, their board comes next: time for tokens, and to begin counting.</summary>
    void StartLevel(CrumbixGameLogic rules, LevelNotes notes) { }

    /// <summary>The birds that this event sends down at the start.</summary>
    IEnumerable<TileObject.Type> GetBirds(LevelNotes notes) => [];

    /// <summary>The last turn has been seen, and the party begins: what its birds do is no part of the level.</summary>
    void BeginParty(LevelNotes notes) { }

    /// <summary>Adds what this event pays for a won level. Asked when the rules say won, and again after the party.</summary>
    void Pay(LevelPayout payout, LevelNotes notes) { }

    /// <summary>It may come only with the next start of the game, when another mode of play is prepared: what counts is the win's own.</summary>
    void BookWin(WonLevel win) { }

    void BookLoss(LevelNotes notes) { }

    /// <summary>
    /// The level is left before a move, by whatever way, so it counts as never begun. After a crash it comes only with the next start of the
    /// game: what counts is in the notes.
    /// </summary>
    void BookQuit(LevelNotes notes) { }
}
