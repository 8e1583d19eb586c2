using System.IO.Compression;
using System.Security.Cryptography;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>
/// An archive that the build makes of content/levels. The start screen copies it among the saved files, where it is read; until
/// then, and when that copy is damaged, the one beside the program serves.
/// </summary>
public sealed class LevelArchives(string name)
{
    public static readonly LevelArchives Levels = new("Levels");
    public static readonly LevelArchives Seeds = new("LevelSeeds");

    private static readonly ContentFiles s_builtIn = new(System.IO.Path.Combine(AppContext.BaseDirectory, "archives"));

    private readonly Lazy<byte[]> m_original = new(() => s_builtIn.ReadBytes(name + ".zip") ?? throw new InvalidDataException($"{name}.zip wasn't built."));

    public string Path => World.Current.Data.Root + "/" + name + BuildConfig.BuildVersion + "-built-in.zip";

    /// <summary>Some programs that copy or unpack a folder leave archives out, or open them too; others are interrupted.</summary>
    public bool IsWhole
    {
        get
        {
            try
            {
                using var zip = new ZipArchive(new MemoryStream(m_original.Value));
                return true;
            }
            catch (InvalidDataException)
            {
                return false;
            }
        }
    }

    /// <summary>The copy is whole and of this build.</summary>
    public bool IsCopied
    {
        get
        {
            var data = World.Current.Data;
            return data.Size(Path) == m_original.Value.Length && SHA256.HashData(data.Read(Path)).AsSpan().SequenceEqual(SHA256.HashData(m_original.Value));
        }
    }

    /// <summary>Whole or not at all.</summary>
    public void Copy() => World.Current.Data.Replace(Path, m_original.Value);

    public string? Read(string entry)
    {
        if (LevelCatalogue.GetLevelDataFromZip(Path, entry) is { } copied)
            return copied;
        return ReadOriginal(entry);
    }

    /// <summary>As it was built, for whoever has no saved files.</summary>
    public string? ReadOriginal(string entry)
    {
        try
        {
            return LevelCatalogue.Unzip(m_original.Value, entry);
        }
        catch (Exception fault) when (LevelCatalogue.IsUnreadable(fault))
        {
            Log.Error($"LevelArchives :: {entry} can't be read from the built-in {name}.zip: {fault.Message}");
            return null;
        }
    }
}
