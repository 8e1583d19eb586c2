using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.App;

/// <summary>
/// Content that comes later than the program, or mends it: a room in a few archives, which lie over the built-in files. Every room ships
/// with the program, so a download is a mended one. Testers can have rooms that don't.
/// </summary>
public sealed partial class AssetBundleManager : SceneSingleton<AssetBundleManager, SingletonPolicyDontDestroy>
{
    private readonly Dictionary<string, LoadedAssetBundle> m_loadedAssetBundles = [];
    private AssetBundleManifest m_manifest = null!;
    private HashSet<string> m_includedBundles = [];
    private AssetBundleDownloader m_downloader = null!;

    /// <summary>What is loaded with the first frame. It is never updated, so nothing is.</summary>
    public List<string> m_preload { get; init; } = [];

    /// <summary>Before the next start nobody is held up any more: a download has failed, or the player has left it.</summary>
    public bool HasGivenUp { get; set; }

    public static AssetBundleDownloader? Downloader => Instance?.m_downloader;

    public AssetBundleManifest Manifest => m_manifest;

    /// <summary>The built-in bundle itself, or one with all that it needs; none when something of it is missing.</summary>
    public LoadedAssetBundle? LoadAssetBundle(string name)
    {
        Log.Info("AssetBundleManager :: LoadAssetBundle :: assetBundleName " + name);
        return LoadWithoutDependencies(name) is { } bundle && m_manifest.GetAllDependencies(name).All(needed => LoadWithoutDependencies(needed) != null) ? bundle : null;
    }

    public bool IsAssetBundleIncluded(string name) => m_includedBundles.Contains(name) && m_manifest.GetAllDependencies(name).All(m_includedBundles.Contains);

    /// <summary>What isn't on the device, and what is newer at the services.</summary>
    public HashSet<string> GetAllFilesToDownload(bool excludeDownloaded) =>
    [
        .. m_manifest.Names.Where(name => !m_includedBundles.Contains(name) && (!excludeDownloaded || m_downloader.GetDowloadedFilePath(name) == null)),
        .. GetUpdatedIncludedFilesToDownload(excludeDownloaded),
    ];

    public HashSet<string> GetUpdatedIncludedFilesToDownload(bool excludeDownloaded) =>
    [
        .. m_manifest.Names.Where(name => m_includedBundles.Contains(name) && !m_preload.Contains(name)
            && (!excludeDownloaded || m_downloader.HasAssetBundleBeenUpdated(name) && m_downloader.GetDowloadedFilePath(name) == null)),
    ];

    /// <summary>Lays everything valid that was downloaded over the built-in files, and opens the rooms that are complete with it.</summary>
    public void LoadDownloads(params string[] arrived)
    {
        foreach (string name in arrived)
            m_loadedAssetBundles.Remove(name);
        foreach (string name in m_downloader.DownloadedNames.Where(name => m_manifest.Names.Contains(name)))
            LoadWithoutDependencies(name);
        foreach (string room in RoomCatalogue.Later.Where(room => !World.Scenes.Names.Contains(room)
            && AssetBundlePolicy.GetRoomRequiredAssetBundles(room).All(name => LoadAssetBundle(name) != null)))
        {
            World.Scenes.Register(room, () => RoomScene.Build(room));
        }
    }

    public void DebugUnloadAllBundles() => m_loadedAssetBundles.Clear();

    protected override void OnCreate()
    {
        base.OnCreate();
        m_manifest = AssetBundleManifest.Of(World.Content);
        // Others, such as the server at home, go on with the content as it ships.
        World.Content = new ContentFiles(World.Content.Root);
        string[] later = [.. RoomCatalogue.Later.SelectMany(AssetBundlePolicy.GetRoomRequiredAssetBundles)];
        m_includedBundles = [.. m_manifest.Names.Except(later)];
        m_downloader = Object.Add(new AssetBundleDownloader { Manifest = m_manifest });
        LoadDownloads();
    }

    private LoadedAssetBundle? LoadWithoutDependencies(string name)
    {
        if (m_loadedAssetBundles.TryGetValue(name, out var known))
            return known;
        if (m_downloader.GetDowloadedFilePath(name) is { } path)
        {
            Log.Info("AssetBundleManager :: LoadAssetBundleWithoutDependencies :: localPath " + path);
            if (LayOver(name, path))
                return Keep(name);
            m_downloader.HandleBrokenFilePath(name);
        }

        return m_includedBundles.Contains(name) ? Keep(name) : null;
    }

    private bool LayOver(string name, string path)
    {
        try
        {
            World.Content.LayOver(new ContentArchive(name, World.Data.Read(path), AssetBundleManifest.Folders));
            Pictures.ForgetMissing();
            FigureLibrary.Forget();
            return true;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error($"AssetBundleManager :: {name} can't be opened: {fault.Message}");
            return false;
        }
    }

    private LoadedAssetBundle Keep(string name)
    {
        var loaded = m_loadedAssetBundles[name] = new LoadedAssetBundle { assetBundle = new AssetBundle(name, new Dictionary<string, object>()) };
        EventManager.SendEvent(new AssetBundleLoadedEvent { loadedAssetBundle = loaded });
        return loaded;
    }

    /// <summary>One content bundle that is loaded now.</summary>
    public sealed class LoadedAssetBundle : ILoadedAssetBundle
    {
        public AssetBundle? assetBundle { get; set; }
    }
}
