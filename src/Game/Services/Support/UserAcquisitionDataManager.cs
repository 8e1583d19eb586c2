using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Services;

/// <summary>Four counts by which it is judged whether new players like the game.</summary>
public sealed class UserAcquisitionDataManager : SceneSingleton<UserAcquisitionDataManager, SingletonPolicyDontDestroy>
{
    private const string Wins = "UA_TOTAL_WIN_COUNT", Losses = "UA_TOTAL_LOSE_COUNT";
    private const string Purchases = "UA_TOTAL_PURCHASE_COUNT", Revivals = "UA_TOTAL_REVIVE_COUNT";

    public int UA_TotalWinCount
    {
        get => Read(Wins);
        set => Write(Wins, value);
    }

    public int UA_TotalLoseCount
    {
        get => Read(Losses);
        set => Write(Losses, value);
    }

    public int UA_TotalPurchaseCount
    {
        get => Read(Purchases);
        set => Write(Purchases, value);
    }

    public int UA_TotalReviveCount
    {
        get => Read(Revivals);
        set => Write(Revivals, value);
    }

    public void UpdateWinCount() => UA_TotalWinCount++;

    public void UpdateLoseCount() => UA_TotalLoseCount++;

    public void UpdatePurchaseCount() => UA_TotalPurchaseCount++;

    public void UpdateReviveCount() => UA_TotalReviveCount++;

    public void UpdateFromData(PlayerStatusResponse status)
    {
        UA_TotalWinCount = status.UA_TotalWinCount;
        UA_TotalLoseCount = status.UA_TotalLoseCount;
        UA_TotalPurchaseCount = status.UA_TotalPurchaseCount;
        UA_TotalReviveCount = status.UA_TotalReviveCount;
    }

    private static int Read(string key) => UserPrefs.Instance!.GetInt(key);

    private static void Write(string key, int value) => UserPrefs.Instance!.SetInt(key, value);
}
