using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>Knows which bundles were downloaded, and whether the services had newer ones at the last login.</summary>
public sealed partial class AssetBundleDownloader : Component
{
    private const string MapFile = "assetBundleConfig.json";
    private const string KeyDownloaded = "DownloadedAssetBundles";
    private const string KeyCheckSum = "AssetBundleDownloaderCheckSum";

    private Dictionary<string, string> m_downloadedFiles = [];
    private string? m_storedMap;
    private Lazy<Task<Maps>> m_maps = null!;

    public required AssetBundleManifest Manifest { get; init; }

    public IReadOnlyCollection<string> DownloadedNames => [.. m_downloadedFiles.Keys];

    /// <summary>Waits until all content has been read, if nobody has asked before.</summary>
    private Maps Known => m_maps.Value.GetAwaiter().GetResult();

    private string StoredMapPath => $"{World.Data.Root}/{MapFile}";

    /// <summary>Where a valid download lies. One that the services have a newer bundle for is deleted.</summary>
    public string? GetDowloadedFilePath(string name)
    {
        if (!m_downloadedFiles.TryGetValue(name, out string? path))
            return null;
        if (World.Data.Exists(path) && Path.GetFileName(path) == GetRemoteFileName(name))
            return path;
        HandleBrokenFilePath(name);
        return null;
    }

    public bool HasAssetBundleBeenUpdated(string name) => m_storedMap != null && Known.Changed.Contains(name);

    public string GetRemoteFileName(string name) => AssetBundlePolicy.GetRemoteFileName(name, Known.Current);

    public string[] RemoteFileNames(IEnumerable<string> names) => [.. names.Select(GetRemoteFileName)];

    /// <summary>It is fetched again when it is wanted. Nothing that came with the program is ever deleted.</summary>
    public void HandleBrokenFilePath(string name)
    {
        if (!m_downloadedFiles.Remove(name, out string? path))
            return;
        Save();
        try
        {
            if (World.Data.Exists(path))
                World.Data.Delete(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error("AssetBundleDownloader :: e " + fault.Message);
        }
    }

    public void Save()
    {
        World.Settings.SetText(KeyDownloaded, JsonSerializer.Serialize(m_downloadedFiles));
        World.Settings.Save();
    }

    protected override void OnCreate()
    {
        string checkSum = World.Settings.GetText(KeyCheckSum);
        try
        {
            m_downloadedFiles = JsonSerializer.Deserialize<Dictionary<string, string>>(World.Settings.GetText(KeyDownloaded, "{}")) ?? [];
            if (checkSum.Length > 0 && World.Data.Exists(StoredMapPath))
                m_storedMap = Encoding.UTF8.GetString(World.Data.Read(StoredMapPath));
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error("Failed to load local assetBundleConfig ex: " + fault.Message);
        }

        m_maps = new Lazy<Task<Maps>>(() => Task.Run(() => Maps.Make(Manifest, m_storedMap, checkSum)));
        // Whoever asks on the first screens shouldn't have to wait.
        if (m_storedMap != null)
            _ = m_maps.Value;
        OnLogin();
        Hatch.Services?.onLogin += OnLogin;
    }

    protected override void OnDestroyed() => Hatch.Services?.onLogin -= OnLogin;

    private void OnLogin()
    {
        if (Hatch.Services is not { IsLoggedIn: true } services)
            return;
        _ = m_maps.Value;
        services.LoadAssets([MapFile], Store, static (_, _, _, message) => Log.Warning("Failed to download assetBundleConfig: " + message));
    }

    /// <summary>It counts from the next start on.</summary>
    private void Store(IReadOnlyDictionary<string, string> paths)
    {
        try
        {
            World.Data.Replace(StoredMapPath, World.Data.Read(paths[MapFile]));
            World.Settings.SetText(KeyCheckSum, Known.CheckSum);
            World.Settings.Save();
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or KeyNotFoundException)
        {
            Log.Warning("Failed to download assetBundleConfig: " + fault.Message);
        }
    }

    /// <summary>The hashes in force, and whose differ from the built-in ones.</summary>
    private sealed record Maps(string CheckSum, IReadOnlyDictionary<string, string> Current, HashSet<string> Changed)
    {
        public static Maps Make(AssetBundleManifest manifest, string? storedMap, string storedCheckSum)
        {
            var own = manifest.Hashes;
            string checkSum = Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(manifest.Map)));
            // One that was fetched by another version of the game says nothing about this one.
            if (storedMap == null || storedCheckSum != checkSum || Read(storedMap) is not { } stored || stored.Count != own.Count || !stored.Keys.All(own.ContainsKey))
                return new Maps(checkSum, own, []);
            return new Maps(checkSum, stored, [.. stored.Where(entry => own[entry.Key] != entry.Value).Select(static entry => entry.Key)]);
        }

        private static Dictionary<string, string>? Read(string map)
        {
            try
            {
                return JsonSerializer.Deserialize<Dictionary<string, string>>(map);
            }
            catch (JsonException fault)
            {
                Log.Error("Failed to load local assetBundleConfig ex: " + fault.Message);
                return null;
            }
        }
    }
}
