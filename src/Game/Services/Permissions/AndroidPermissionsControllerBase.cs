using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A screen that leads through the permissions; the plugin stands on the same object.</summary>
public abstract class AndroidPermissionsControllerBase : Component
{
    private AndroidPermissionsPlugin m_permissionsPlugin = null!;

    protected string? CurrentPermission => m_permissionsPlugin.CurrentPermission;

    protected void Continue() => m_permissionsPlugin.Continue();

    protected abstract void OnInitializePermissions(AndroidPermissionsInitializer initializer);

    protected abstract void OnReset();

    protected abstract void OnPreRequestPermission(string permission);

    protected abstract void OnPermissionDenied(string permission, bool neverAskAgainWasChecked);

    protected abstract void OnAllPermissionsGranted();

    protected override void OnCreate()
    {
        m_permissionsPlugin = Get<AndroidPermissionsPlugin>()
            ?? throw new InvalidOperationException("Failed to resolve reference to AndroidPermissionsPlugin");
        m_permissionsPlugin.Reset += OnReset;
        m_permissionsPlugin.PreRequestPermission += OnPreRequestPermission;
        m_permissionsPlugin.PermissionDenied += OnDenied;
        m_permissionsPlugin.AllPermissionsGranted += OnAllPermissionsGranted;
    }

    protected override void OnFirstRun()
    {
        var initializer = new AndroidPermissionsInitializer();
        OnInitializePermissions(initializer);
        m_permissionsPlugin.Initialize(initializer.RequiredPermissions);
    }

    protected override void OnDestroyed()
    {
        m_permissionsPlugin.Reset -= OnReset;
        m_permissionsPlugin.PreRequestPermission -= OnPreRequestPermission;
        m_permissionsPlugin.PermissionDenied -= OnDenied;
        m_permissionsPlugin.AllPermissionsGranted -= OnAllPermissionsGranted;
    }

    private void OnDenied(string permission, bool canAskAgain) => OnPermissionDenied(permission, !canAskAgain);
}
