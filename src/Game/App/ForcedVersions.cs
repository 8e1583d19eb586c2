using System.Globalization;

namespace Plumora.Game.App;

/// <summary>The versions that older builds have to update to.</summary>
public sealed class ForcedVersions
{
    public VersionSettings[]? versions;

    /// <summary>The last forced version in the list that is newer than the running one and meant for its channel.</summary>
    public string? FindForcedVersion(string version, string distributionChannel)
    {
        string? found = null;
        foreach (var entry in versions ?? [])
        {
            try
            {
                if (CompareVersions(version, entry.version ?? "") < 0 && entry.forced && (entry.distributionChannels ?? []).Any(name => name == distributionChannel || name == "all"))
                    found = entry.version;
            }
            catch (Exception fault) when (fault is ArgumentException or FormatException or OverflowException)
            {
                Log.Error($"ForcedVersions :: can't compare version {entry.version} with {version}: {fault.Message}");
            }
        }

        return found;
    }

    /// <summary>Below 0 when the first is older, 0 when both are the same.</summary>
    public static int CompareVersions(string verA, string verB)
    {
        string[] left = verA.Split('.'), right = verB.Split('.');
        if (left.Length < 3)
            throw new ArgumentException("Version 'verA' must have at least 3 parts!");
        if (right.Length < 3)
            throw new ArgumentException("Version 'verB' must have at least 3 parts!");
        if (left.Length != right.Length)
            throw new ArgumentException("Version 'verA' must have same amount of parts as 'verB'!");
        return left.Zip(right, static (a, b) => Parse(a) - Parse(b)).FirstOrDefault(static difference => difference != 0);
    }

    private static int Parse(string part) => int.Parse(part, NumberStyles.None, CultureInfo.InvariantCulture);

    public sealed class VersionSettings
    {
        public string? version;
        public bool forced;
        public string[]? distributionChannels;
    }
}
