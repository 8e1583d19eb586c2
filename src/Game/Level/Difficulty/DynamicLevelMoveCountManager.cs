using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Level;

/// <summary>Gives or takes a few moves, by how often the player wins compared with what is usual this far into the game.</summary>
public sealed class DynamicLevelMoveCountManager : SceneSingleton<DynamicLevelMoveCountManager, SingletonPolicyDontDestroy>
{
    public const string KEY_DLMC_LAST_SET_LEVEL_PASS_RATE = "DLMC_LastSetLevelPassRate";

    private const int MovesToLeaveAlone = 18;

    /// <summary>The first level index of each band of the base win rates.</summary>
    private static readonly int[] s_bands = [40, 80, 220, 499, 999, 1999, 2999];

    /// <summary>In percent, as the server last told it; -1 before.</summary>
    public int DLMC_LastSetLevelPassRate
    {
        get => UserPrefs.Instance?.GetInt(KEY_DLMC_LAST_SET_LEVEL_PASS_RATE, -1) ?? -1;
        set => UserPrefs.Instance?.SetInt(KEY_DLMC_LAST_SET_LEVEL_PASS_RATE, value);
    }

    /// <summary>For the level's summary: "default", "increased" or "reduced".</summary>
    public string DynamicMoveCountStatus { get; private set; } = "default";

    /// <summary>Without its tables the help is off, whatever the server says.</summary>
    public bool IsActivated => GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Saga }
        && GameConfig.DLMC_IsEnabled && GameConfig.DLMC_BaseWinRate != null && GameConfig.DLMC_MoveAdditions != null && GameConfig.DLMC_MoveDeductions != null;

    public void UpdateFromData(PlayerStatusResponse status) => DLMC_LastSetLevelPassRate = status.DLMC_LastSetLevelPassRate;

    public int CalculateDynamicLevelMoveCount(int moves, LevelDifficultyGroups difficulty)
    {
        DynamicMoveCountStatus = "default";
        int passRate = DLMC_LastSetLevelPassRate;
        if (!IsActivated || moves <= MovesToLeaveAlone || passRate == -1)
            return 0;
        int difference = passRate - GetBaseWinRate();
        int percent = difference >= GameConfig.DLMC_MoveDeductionWinRateDiff ? -GameConfig.DLMC_MoveDeductions!.ElementAtOrDefault((int)difficulty)
            : difference <= -GameConfig.DLMC_MoveAdditionWinRateDiff ? GameConfig.DLMC_MoveAdditions!.ElementAtOrDefault((int)difficulty)
            : 0;
        int change = (int)MathF.Round(moves * percent / 100f, MidpointRounding.ToEven);
        if (change != 0)
            DynamicMoveCountStatus = change > 0 ? "increased" : "reduced";
        return change;
    }

    public int GetBaseWinRate()
    {
        int level = GameManager.Instance?.m_currentLevelIndex ?? 0;
        int band = Array.FindLastIndex(s_bands, first => level >= first);
        return band < 0 ? 0 : GameConfig.DLMC_BaseWinRate?.ElementAtOrDefault(band) ?? 0;
    }

    /// <summary>Tells the server of a won saga level.</summary>
    public void SendLevelPassRate(int levelIndex, int attempts)
    {
        if (!IsActivated)
            return;
        int passRate = attempts == 0 ? 100 : (int)MathF.Round(1f / attempts * 100, MidpointRounding.ToEven);
        Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateLevelPassrate(levelIndex + 1, passRate));
    }
}
