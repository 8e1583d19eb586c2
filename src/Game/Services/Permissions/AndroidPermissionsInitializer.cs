namespace Plumora.Game.Services;

/// <summary>Collects what a screen wants the device to allow, each permission once.</summary>
public sealed class AndroidPermissionsInitializer
{
    private readonly List<string> m_permissions = [];

    public IReadOnlyList<string> RequiredPermissions => m_permissions;

    public void AddRequiredPermission(string permission)
    {
        ArgumentNullException.ThrowIfNull(permission);
        if (permission.Length == 0)
            throw new ArgumentException("permission string can not be empty", nameof(permission));
        if (!m_permissions.Contains(permission))
            m_permissions.Add(permission);
    }

    public void AddRequiredPermissions(IEnumerable<string> permissions)
    {
        ArgumentNullException.ThrowIfNull(permissions);
        foreach (string permission in permissions)
            AddRequiredPermission(permission);
    }
}
