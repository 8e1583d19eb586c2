using Plumora.Game.App;

namespace Plumora.Game.Level;

/// <summary>A way of playing that only the tests know.</summary>
internal sealed class TideRoad(List<string> told, Board.Level level) : LevelRoad
{
    public override GamePlayMode Mode => (GamePlayMode)50;

    public override int LevelIndex => 4;

    public override Board.Level Level => level;

    public override bool IsFirstTry => true;

    public override string AnalyticsName => "tide";

    public override void Prepare(bool isSafetyNetEnabled) => Game.CurrentGamePlayMode = Mode;

    public override string TitleOf(int number) => "Tide " + number;

    public override void CountAttempt() => told.Add("tried");

    public override void MoveOn(WonLevel win) => told.Add($"won {win.levelName}");

    public override void Leave(bool isQuit)
    {
        told.Add("leaves");
        base.Leave(isQuit);
    }
}
