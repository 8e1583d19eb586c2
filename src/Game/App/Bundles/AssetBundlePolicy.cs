namespace Plumora.Game.App;

/// <summary>How content bundles are called.</summary>
public static class AssetBundlePolicy
{
    /// <summary>A bundle whose content changes gets another name at the services.</summary>
    public static string GetRemoteFileName(string name, IReadOnlyDictionary<string, string>? map) =>
        map != null && map.TryGetValue(name, out string? hash) ? name + "_" + hash : name;

    /// <summary>The room itself, its pictures, who lives there, and the shore beside it.</summary>
    public static string[] GetRoomRequiredAssetBundles(string roomId) => [roomId, roomId + "_res", roomId + "_hatchlings", roomId + "_prefabs"];

    public static string[] GetHatchlingsRequiredAssetBundles(string roomId) => [roomId + "_hatchlings"];

    public static string GetPlatformName() => OperatingSystem.IsMacOS() ? "OSX" : OperatingSystem.IsWindows() ? "Windows" : "Linux";
}
