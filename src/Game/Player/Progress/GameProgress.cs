using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Player;

/// <summary>How far the player has come, and the clock that all events of the game run on.</summary>
public sealed partial class GameProgress : SceneSingleton<GameProgress, SingletonPolicyDontDestroy>
{
    public static readonly string newsFeedAutoOpenCountKey = "NewsfeedAutoOpenedThisSession";

    private static readonly DeviceSwitch s_quickHints = new("QuickHintsEnabled", true);
    private static readonly DeviceSwitch s_localNotifications = new("LocalNotificationsRegistered", false);

    private int m_lastLevelIndex;
    private DateTime m_lastServerTime = DateTime.MinValue;
    private DateTime m_serverTimeUpdated = DateTime.MinValue;
    private int m_playerVersion;

    /// <summary>The player's music switch; the same for every user of this device.</summary>
    public static bool MusicEnabled
    {
        get => DeviceSwitch.Music.IsOn;
        set => DeviceSwitch.Music.IsOn = value;
    }

    /// <summary>The player's switch for everything heard that isn't music.</summary>
    public static bool SoundEnabled
    {
        get => DeviceSwitch.Sound.IsOn;
        set => DeviceSwitch.Sound.IsOn = value;
    }

    public static bool QuickHintsEnabled
    {
        get => s_quickHints.IsOn;
        set => s_quickHints.IsOn = value;
    }

    public static bool LocalNotificationsRegistered
    {
        get => s_localNotifications.IsOn;
        set => s_localNotifications.IsOn = value;
    }

    public int LastLevelIndex => m_lastLevelIndex;

    public int PlayerVersion => m_playerVersion;

    private static UserPrefs Prefs => UserPrefs.Instance ?? throw new InvalidOperationException("The preference store comes before the progress record.");

    public int GetLastLevelIndex() => m_lastLevelIndex;

    public void SetPlayerVersion(int version) => m_playerVersion = version;

    public void SetLastLevelIndex(int index)
    {
        m_lastLevelIndex = index;
        Prefs.SetInt("LastLevelIndex", index);
        Hatch.Services?.Session?.SetProfileField("last_level_index", index);
    }

    /// <summary>Only in memory.</summary>
    public void Reset() => m_lastLevelIndex = 0;

    public bool IsAtEndOfContent() => IsCloseToEndOfContent(0);

    public bool IsCloseToEndOfContent(int levels) => m_lastLevelIndex >= (GameManager.Instance?.LevelsCount ?? 0) - levels;

    public void UpdateSafetyNetLevelIndex() => SetSafetyNetLevelIndex(m_lastLevelIndex);

    public bool IsSafetyNetEnabledForCurrentLevel() => GetSafetyNetLevelIndex() == m_lastLevelIndex;

    public int GetSafetyNetLevelIndex() => Prefs.GetInt("SafetyNetLevelIndex", -1);

    public void SetSafetyNetLevelIndex(int index) => Prefs.SetInt("SafetyNetLevelIndex", index);

    public int GetLastLevelAttempts() => Prefs.GetInt("LastLevelAttemptsSynced") + GetLastLevelAttemptsLocal();

    public void IncLastLevelAttempts(int attempts) => Prefs.SetInt("LastLevelAttemptsLocal", GetLastLevelAttemptsLocal() + attempts);

    public void SetLastLevelAttemptsSynced(int attempts) => Prefs.SetInt("LastLevelAttemptsSynced", attempts);

    public int GetLastLevelAttemptsLocal() => Prefs.GetInt("LastLevelAttemptsLocal");

    public void ResetLastLevelAttemptsLocal() => Prefs.SetInt("LastLevelAttemptsLocal", 0);

    public void ResetLastLevelAttempts()
    {
        SetLastLevelAttemptsSynced(0);
        ResetLastLevelAttemptsLocal();
    }

    public DateTime GetLastAttemptUtcTime() => FromTicks(Prefs.GetLong("LastAttemptTime", -1)) ?? World.Time.UtcNow;

    public void UpdateLastAttemptUtcTime() => Prefs.SetLong("LastAttemptTime", World.Time.UtcNow.Ticks);

    public int GetSessionCount() => Prefs.GetInt("SessionCount");

    public void IncSessionCount() => Prefs.SetInt("SessionCount", GetSessionCount() + 1);

    public int GetIapCount() => Prefs.GetInt("IapCount");

    public void IncIapCount() => Prefs.SetInt("IapCount", GetIapCount() + 1);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_lastLevelIndex = ReadLastLevelIndex();
        LoadServerTime();
        EventManager.Connect(Events.UserChanged, OnUserChanged);
        IncSessionCount();
    }

    protected override void OnDestroyed()
    {
        EventManager.Disconnect(Events.UserChanged, OnUserChanged);
        base.OnDestroyed();
    }

    /// <summary>Whatever a damaged save says, there is no level before the first.</summary>
    private static int ReadLastLevelIndex() => Math.Max(Prefs.GetInt("LastLevelIndex"), 0);

    private void OnUserChanged()
    {
        m_lastLevelIndex = ReadLastLevelIndex();
        StartRoutine(FinishUserChange());
    }

    /// <summary>The game's flow waits for this flag before it prepares the next level.</summary>
    private static IEnumerator FinishUserChange()
    {
        yield return null;
        yield return null;
        if (Hatch.Services is { } services)
            services.WasUserChanged = false;
    }
}
