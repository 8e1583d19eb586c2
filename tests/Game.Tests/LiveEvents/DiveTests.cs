using Plumora.Game.App;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class DiveTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    private static HatchlingDiveManager Dive => HatchlingDiveManager.Instance!;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateDiveProgress UpdateDiveProgress diveLevelIndex,diveStart
        OperationResetLastHatchlingLevelAttempts UpdateDiveLevelAttempt diveLastLevelAttempt,diveStart
        """);

    // end of the level; afterwards the levels won and the attempts at the next one
    [Theory]
    [InlineData("won", 2, 0)]
    [InlineData("lost", 1, 3)]
    [InlineData("left", 1, 3)]
    [InlineData("killed", 1, 3)]
    [InlineData("killed after the win", 2, 0)]
    public void A_level_counts_once_whatever_the_server_says_meanwhile(string end, int progress, int attempts)
    {
        var known = Make();
        Tell(known);
        Play();
        GameProgress.Instance!.IncLastHatchlingDiveLevelAttempts(1);
        Tell(known);
        Assert.Equal(3, GameProgress.Instance.GetLastHatchlingLevelAttempts());
        m_stage.EndLevel(end);
        Assert.Equal(end.StartsWith("killed", StringComparison.Ordinal) ? null : progress, Dive.Data?.progress);
        // It has not heard of the level yet, and still the win stands.
        PlayerState.TakeOver(new PlayerStatusResponse { hatchlingDive = Copy(known), inventoryList = [] }, new HashSet<string>());
        Assert.Equal((progress, attempts), (Dive.GetHatchlingDiveProgress(), GameProgress.Instance!.GetLastHatchlingLevelAttempts()));
    }

    [Fact]
    public void Each_win_leads_one_level_on_and_nothing_back()
    {
        var known = Make();
        Tell(known);
        foreach (var (sent, expected) in new[] { (1, 1), (3, 1), (2, 2), (1, 2), (3, 3), (4, 3) })
        {
            Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateDiveProgress(sent, known.startTime));
            Assert.Equal(expected, Dive.Data!.progress);
        }

        Assert.True(Dive.Data!.IsClearAll);
    }

    [Fact]
    public void What_is_told_late_counts_for_no_other_dive()
    {
        var now = Make();
        Tell(now);
        Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateDiveProgress(2, now.startTime - 1));
        Inventory.Instance.ApplyOperation(new Inventory.OperationResetLastHatchlingLevelAttempts(7, now.startTime - 1));
        Assert.Equal((1, 2), (Dive.Data!.progress, Dive.Data.lastLevelAttempt));
        // Told by a game that didn't say which dive it meant.
        Inventory.Instance.ApplyOperation(new Inventory.OperationUpdateDiveProgress(2, 0));
        Assert.Equal(2, Dive.Data.progress);
    }

    [Fact]
    public void A_win_counts_only_for_the_dive_that_its_level_belonged_to()
    {
        Tell(Make());
        Play();
        var next = Make();
        next.startTime--;
        Tell(next);
        m_stage.EndLevel("won");
        Assert.Equal(1, Dive.Data!.progress);

        Play();
        next.endTime = next.startTime + 1;
        Tell(next);
        Assert.Equal((false, 0, DateTime.UnixEpoch.AddMilliseconds(next.endTime)), (Dive.IsHatchlingDiveRunning, Dive.GetHatchlingDiveProgress(), Dive.GetHatchlingDiveEndTime()));
        m_stage.EndLevel("won");
        Assert.Equal(1, Dive.Data!.progress);
        Tell(null);
        Assert.Equal((false, DateTime.UnixEpoch), (Dive.IsHatchlingDiveRunning, Dive.GetHatchlingDiveEndTime()));
    }

    [Fact]
    public void Attempts_at_a_level_end_with_its_dive()
    {
        var known = Make();
        Tell(known);
        GameProgress.Instance!.IncLastHatchlingDiveLevelAttempts(1);
        var next = Make();
        (next.startTime, next.lastLevelAttempt) = (known.startTime + 1, 0);
        Tell(next);
        Assert.Equal(0, GameProgress.Instance.GetLastHatchlingLevelAttempts());
    }

    [Fact]
    public void A_level_that_a_newer_version_has_taken_out_leaves_another_in_its_place()
    {
        var known = Make();
        known.levelNames[1] = "x_c_gone";
        Tell(known);
        Play();
        string played = GameManager.Instance!.CurrentLevelName;
        Assert.Contains(played, GameManager.Instance.Levels.Pool("quest"));
        Play();
        Assert.Equal(played, GameManager.Instance.CurrentLevelName);
    }

    private static void Play()
    {
        GameManager.Instance!.PrepareDiveLevelToStart(isSafetyNetEnabled: false);
        Assert.Equal(GamePlayMode.Dive, GameManager.Instance.CurrentGamePlayMode);
        GameManager.Instance.SetStreakForLevel(debug: false);
    }

    private void Tell(HatchlingDiveData? dive) => m_stage.Answer(new PlayerStatusResponse { hatchlingDive = dive == null ? null : Copy(dive) });

    private static HatchlingDiveData Make()
    {
        long now = new DateTimeOffset(PlayerState.Current.Now()).ToUnixTimeMilliseconds();
        return new HatchlingDiveData { startTime = now - 60_000, endTime = now + 86_400_000, levelNames = ["c_dive_shallows", "c_dive_grotto", "c_dive_wreck"], progress = 1, lastLevelAttempt = 2 };
    }

    private static HatchlingDiveData Copy(HatchlingDiveData dive) => new()
    {
        startTime = dive.startTime, endTime = dive.endTime, levelNames = dive.levelNames, progress = dive.progress, lastLevelAttempt = dive.lastLevelAttempt,
    };
}
