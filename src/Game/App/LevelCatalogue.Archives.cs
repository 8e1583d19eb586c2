using System.IO.Compression;
using System.Text;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>The archives that levels come in: built in, and as the player's last login has fetched them.</summary>
public sealed partial class LevelCatalogue
{
    private const string ByteOrderMark = "\uFEFF";

    private string m_lastUnzippedLevelName = "";
    private string? m_lastUnzippedLevelString = "";

    /// <summary>Names the set of levels in use, for people who count how players fare.</summary>
    public string LevelsTag { get; private set; } = "";

    public List<LevelManager.LevelSeedsData> LevelSeeds { get; private set; } = [];

    public bool LevelZipFileExists => Data.Exists(LevelArchives.Levels.Path);

    public bool LevelSeedsZipFileExists => Data.Exists(LevelArchives.Seeds.Path);

    private static IDataFiles Data => World.Current.Data;

    private static string UserListFile => UserFolder + "/Levels" + BuildConfig.BuildVersion + ".json";

    private static string UserArchive => UserFolder + "/Levels" + BuildConfig.BuildVersion + ".zip";

    private static string UserSeeds => UserFolder + "/LevelSeeds" + BuildConfig.BuildVersion + ".zip";

    private static string UserFolder => UserPrefs.Instance?.UserDataPath ?? Data.Root;

    public void ResetTag() => LevelsTag = "Ingame_" + BuildConfig.BuildVersion;

    public void LoadLocalLevelsData(bool seedsOnly)
    {
        if (IsBuiltInDataOnly)
            return;
        ResetTag();
        if (!seedsOnly)
            LoadStoredList();
        Log.Info("[GameManager.LoadLocalLevelsData] Levels Tag: " + LevelsTag);
        LoadSeeds();
    }

    /// <summary>Answers whether the levels are up to date, and whether it was the disk that failed.</summary>
    public void LoadLevelsDataFromAssets(Action<bool, bool>? onComplete)
    {
        if (IsBuiltInDataOnly)
        {
            onComplete?.Invoke(true, false);
            return;
        }

        if (Hatch.Services is not { IsLoggedIn: true } services)
        {
            onComplete?.Invoke(false, false);
            return;
        }

        string user = UserPrefs.CurrentUserId;
        services.LoadAssets(["Levels.json", "Levels.zip"], files =>
        {
            // Somebody else plays by now, and their own login fetches theirs.
            if (user != UserPrefs.CurrentUserId)
            {
                onComplete?.Invoke(false, false);
                return;
            }

            bool isStored = Store(files["Levels.json"], files["Levels.zip"]);
            if (isStored)
            {
                LoadLocalLevelsData(seedsOnly: false);
                Log.Info("GameManager downloaded levels data");
            }

            onComplete?.Invoke(isStored, !isStored);
        }, (_, _, code, message) =>
        {
            // A server without levels of its own is none to worry about.
            if (code == Lumet.Assets.ErrorCode.ErrorAssetNotFound)
                Log.Warning("GameManager :: there are no newer levels");
            else
                Log.Error("Failed to download Levels data: " + message);
            onComplete?.Invoke(false, false);
        });
    }

    public string? GetBuiltInLevelData(string levelName) => LevelArchives.Levels.Read(levelName);

    /// <summary>A damaged archive is as good as one without this level.</summary>
    public static string? GetLevelDataFromZip(string path, string levelName)
    {
        try
        {
            return Data.Exists(path) ? Unzip(Data.Read(path), levelName) : null;
        }
        catch (Exception fault) when (IsUnreadable(fault))
        {
            Log.Error($"LevelCatalogue :: {levelName} can't be read from {path[(path.LastIndexOf('/') + 1)..]}: {fault.Message}");
            return null;
        }
    }

    internal static string? Unzip(byte[] archive, string entryName)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        if (zip.GetEntry(entryName + ".json") is not { } entry)
            return null;
        using var reader = new StreamReader(entry.Open(), Encoding.UTF8);
        return reader.ReadToEnd();
    }

    internal static bool IsUnreadable(Exception fault) =>
        fault is IOException or UnauthorizedAccessException or InvalidDataException or JsonException or NotSupportedException;

    private string? ReadDownloaded(string name)
    {
        if (name == m_lastUnzippedLevelName)
            return m_lastUnzippedLevelString;
        m_lastUnzippedLevelString = GetLevelDataFromZip(UserArchive, name);
        m_lastUnzippedLevelName = name;
        return m_lastUnzippedLevelString;
    }

    private void ForgetUnzipped() => (m_lastUnzippedLevelName, m_lastUnzippedLevelString) = ("", "");

    private void LoadStoredList()
    {
        ForgetUnzipped();
        try
        {
            FinishSwap();
            if (!Data.Exists(UserListFile) || !Data.Exists(UserArchive))
            {
                // Another player's list must not stay.
                m_levelsConfig = m_builtInConfig;
                m_levelsConfigJSON = null;
                return;
            }

            SetLevelsConfig(Encoding.UTF8.GetString(Data.Read(UserListFile)));
            if (Unzip(Data.Read(UserArchive), "meta") is { } meta)
                LevelsTag = JsonSerializer.Deserialize<Dictionary<string, string>>(meta.Trim(ByteOrderMark[0]))?.GetValueOrDefault("tag") ?? "";
        }
        catch (Exception fault) when (IsUnreadable(fault))
        {
            Log.Error("Error while loading stored level asset");
            m_levelsConfig = m_builtInConfig;
            m_levelsConfigJSON = null;
            TryDelete(UserListFile, UserArchive);
        }
    }

    private void LoadSeeds()
    {
        bool isStored = Data.Exists(UserSeeds);
        try
        {
            string? text = isStored ? Unzip(Data.Read(UserSeeds), "seeds") : LevelArchives.Seeds.Read("seeds");
            if (text != null)
                LevelSeeds = ParseSeeds(text.Trim(ByteOrderMark[0]));
            else if (!isStored)
                Log.Error("No file in seeds zip!");
        }
        catch (Exception fault) when (IsUnreadable(fault))
        {
            Log.Error("Error while loading stored seeds data");
            if (isStored)
                TryDelete(UserSeeds);
        }
    }

    private static List<LevelManager.LevelSeedsData> ParseSeeds(string text) =>
    [
        .. JsonSerializer.Deserialize<JsonElement[]>(text)!
            .Where(static entry => entry.ValueKind == JsonValueKind.Object)
            .Select(static entry => entry.Deserialize<LevelManager.LevelSeedsData>(Records.Plain)!),
    ];

    /// <summary>List and archive belong together: both are written aside, the list last. Once it lies there, the pair is complete.</summary>
    private bool Store(string listFile, string archive)
    {
        try
        {
            Data.Replace(UserArchive + ".next", Data.Read(archive));
            Data.Replace(UserListFile + ".next", Data.Read(listFile));
            FinishSwap();
            return true;
        }
        catch (Exception fault) when (IsUnreadable(fault))
        {
            Log.Error("Error while storing downloaded levels");
            TryDelete(UserListFile + ".next", UserArchive + ".next");
            return false;
        }
    }

    private static void FinishSwap()
    {
        string list = UserListFile + ".next", archive = UserArchive + ".next";
        if (!Data.Exists(list))
            return;
        if (Data.Exists(archive))
        {
            Data.Replace(UserArchive, Data.Read(archive));
            Data.Delete(archive);
        }

        Data.Replace(UserListFile, Data.Read(list));
        Data.Delete(list);
    }

    private static void TryDelete(params string[] paths)
    {
        foreach (string path in paths)
        {
            try
            {
                if (Data.Exists(path))
                    Data.Delete(path);
            }
            catch (Exception fault) when (IsUnreadable(fault))
            {
                Log.Warning("LevelCatalogue :: a damaged file stays for now: " + fault.Message);
            }
        }
    }
}
