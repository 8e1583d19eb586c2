using System.Globalization;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.App;

/// <summary>Which bundles there are and what each holds, found in the content itself: nobody has to keep a list.</summary>
public sealed partial class AssetBundleManifest
{
    /// <summary>A room can be mended with these, and nothing else can.</summary>
    public static readonly string[] Folders = ["art", "figures", "rooms", "shores"];

    private const int HashLength = 16;

    /// <summary>The same files make the same archive, whenever it is packed.</summary>
    private static readonly DateTimeOffset s_noTime = new(1980, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private static readonly string[] s_pictureFolders = ["", "rooms/", "backgrounds/", "figures/"];

    /// <summary>A game and its server at home read the same files, and only once.</summary>
    private static readonly ConditionalWeakTable<ContentFiles, AssetBundleManifest> s_known = [];

    private readonly ContentFiles m_content;
    private readonly string[] m_rooms;
    private readonly Lazy<HashSet<string>> m_pictures;
    private readonly Lazy<IReadOnlyDictionary<string, string>> m_hashes;

    private AssetBundleManifest(ContentFiles content)
    {
        m_content = content;
        m_rooms = [.. RoomCatalogue.ReadIds(content)];
        m_pictures = new(() => [.. content.List("art", ".svg")]);
        m_hashes = new(FindHashes);
        Names = [.. m_rooms.SelectMany(AssetBundlePolicy.GetRoomRequiredAssetBundles)];
    }

    public IReadOnlyList<string> Names { get; }

    /// <summary>Name and hash of all bundles. Reading that much takes a moment, and any thread may do it.</summary>
    public IReadOnlyDictionary<string, string> Hashes => m_hashes.Value;

    /// <summary>The same as text, which is what the services hand out.</summary>
    public string Map => JsonSerializer.Serialize(Hashes);

    public static AssetBundleManifest Of(ContentFiles content) => s_known.GetValue(content, static content => new AssetBundleManifest(content));

    /// <summary>A room that shares the scenery of others needs theirs too.</summary>
    public string[] GetAllDependencies(string name)
    {
        var found = new List<string>();
        for (string room = name; Like().Match(m_content.ReadText($"rooms/{room}.json") ?? "") is { Success: true } match && !found.Contains(match.Groups[1].Value);)
            found.Add(room = match.Groups[1].Value);
        return [.. found];
    }

    public byte[] Pack(string name)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (string path in FilesOf(name))
            {
                var entry = archive.CreateEntry(path);
                entry.LastWriteTime = s_noTime;
                using var stream = entry.Open();
                stream.Write(m_content.ReadBytes(path));
            }
        }

        return packed.ToArray();
    }

    private Dictionary<string, string> FindHashes()
    {
        var known = new Dictionary<string, string>();
        return Names.ToDictionary(static name => name, name => Hash(string.Join('\n', FilesOf(name).Select(path =>
            known.TryGetValue(path, out string? hash) ? hash : known[path] = path + " " + Hash(m_content.ReadBytes(path)!)))));
    }

    private static string Hash(string text) => Hash(Encoding.UTF8.GetBytes(text));

    private static string Hash(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..HashLength];

    private string[] FilesOf(string name)
    {
        string room = name.Split('_')[0];
        string own = $"rooms/{room}.json", looks = $"figures/hatchling/{room}.json";
        string[] files = name[room.Length..] switch
        {
            "_res" => PicturesIn(own),
            "_hatchlings" => [looks, .. PicturesIn(looks)],
            "_prefabs" => FindShore(room) is { } shore ? [shore, .. PicturesIn(shore)] : [],
            _ => [own],
        };
        return [.. files.Where(m_content.Exists).Distinct().Order(StringComparer.Ordinal)];
    }

    /// <summary>Whatever a file names that is the name of a picture.</summary>
    private string[] PicturesIn(string path) =>
    [
        .. Name().Matches(m_content.ReadText(path) ?? "").SelectMany(static match => s_pictureFolders.Select(folder => $"art/{folder}{match.Groups[1].Value}.svg"))
            .Where(m_pictures.Value.Contains),
    ];

    private string? FindShore(string room)
    {
        int index = Array.IndexOf(m_rooms, room);
        string[] shores = [.. m_content.List("shores", ".json").Where(static path => path.Count('/') == 1)];
        return Array.Find(shores, path => path.StartsWith(
            $"shores/{(RoomCatalogue.ShoreOf(index) + 1).ToString(CultureInfo.InvariantCulture)}_", StringComparison.Ordinal));
    }

    [GeneratedRegex("""
        "like"\s*:\s*"(\w+)"
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Like();

    /// <summary>Dyes may follow it.</summary>
    [GeneratedRegex("""
        "([\w/]+)[@\s"]
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Name();
}
