using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>Goes through the permissions that are missing, one after another: each is explained before the device asks for it.</summary>
public sealed class AndroidPermissionsPlugin : Component
{
    private const string KeyRequested = "PERMISSION_REQUESTED";

    private static readonly TimeSpan s_awayInSettings = TimeSpan.FromMinutes(2);

    private readonly List<string> m_requiredPermissions = [];
    private readonly HashSet<string> m_preRequestedPermissions = [];
    private DateTime m_pausedTime;

    public event Action? Reset;

    public event Action<string>? PreRequestPermission;

    /// <summary>Told with the permission, and whether the device would still ask again.</summary>
    public event Action<string, bool>? PermissionDenied;

    public event Action? AllPermissionsGranted;

    public string? CurrentPermission { get; private set; }

    private static DevicePermissions Device => DevicePermissions.Current;

    public void Initialize(IEnumerable<string> requiredPermissions)
    {
        m_requiredPermissions.Clear();
        m_requiredPermissions.AddRange(requiredPermissions);
        Reset?.Invoke();
        CheckNext();
    }

    /// <summary>The player has read why.</summary>
    public void Continue()
    {
        if (CurrentPermission != null)
            StartRoutine(GoOn(Request));
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            m_pausedTime = World.Time.UtcNow;
        else if (World.Time.UtcNow - m_pausedTime > s_awayInSettings && CurrentPermission is { } current && Device.CheckPermission(current))
            StartRoutine(GoOn(CheckNext));
    }

    private IEnumerator GoOn(Action next)
    {
        Reset?.Invoke();
        yield return null;
        next();
    }

    private void CheckNext()
    {
        m_preRequestedPermissions.Clear();
        CurrentPermission = m_requiredPermissions.Find(static permission => !Device.CheckPermission(permission));
        if (CurrentPermission != null)
            Request();
        else
            AllPermissionsGranted?.Invoke();
    }

    private void Request()
    {
        string permission = CurrentPermission!;
        if (!m_preRequestedPermissions.Add(permission))
            Device.RequestPermission(permission, isGranted => OnAnswer(permission, isGranted));
        else if (!World.Settings.Has(KeyRequested + permission) || Device.ShouldShowRequestPermissionRationale(permission))
            PreRequestPermission?.Invoke(permission);
        else
            PermissionDenied?.Invoke(permission, false);
    }

    private void OnAnswer(string permission, bool isGranted)
    {
        World.Settings.SetInt(KeyRequested + permission, 1);
        World.Settings.Save();
        if (!isGranted)
            PermissionDenied?.Invoke(permission, Device.ShouldShowRequestPermissionRationale(permission));
        else if (permission == CurrentPermission)
            CheckNext();
    }
}
