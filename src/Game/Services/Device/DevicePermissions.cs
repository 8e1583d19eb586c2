using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>What the device lets the game do. A desktop allows everything; tests and testers can make it ask.</summary>
public sealed class DevicePermissions
{
    public static DevicePermissions Current => World.Current.Slot<DevicePermissions>();

    /// <summary>Not granted yet.</summary>
    public HashSet<string> Missing { get; } = [];

    /// <summary>How the device's own prompt ends.</summary>
    public bool IsGrantedWhenAsked { get; set; } = true;

    /// <summary>Whether the device still lets the game explain a permission and ask again.</summary>
    public bool CanAskAgain { get; set; } = true;

    public bool CheckPermission(string permission) => !Missing.Contains(permission);

    public bool ShouldShowRequestPermissionRationale(string permission) => CanAskAgain && Missing.Contains(permission);

    public void RequestPermission(string permission, Action<bool> answered) => Application.Post(() =>
    {
        if (IsGrantedWhenAsked)
            Missing.Remove(permission);
        answered(CheckPermission(permission));
    });
}
