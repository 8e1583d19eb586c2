using System.Globalization;
using Plumora.Board;

namespace Plumora.Game.App;

/// <summary>The versions that older builds have to update to.</summary>
public sealed class ForcedVersions
{
    public Entry[]? versions;

    /// <summary>The last forced version in the list that is newer than the running one and meant for its channel.</summary>
    public string? FindForcedVersion(string running, string channel)
    {
        string? found = null;
        foreach (var entry in versions ?? [])
        {
            if (Compare(entry.version, running) is not { } difference)
                Log.Error("ForcedVersions :: can't compare version " + entry.version + " with " + running);
            else if (difference > 0 && entry.forced && (entry.distributionChannels ?? []).Any(name => name == channel || name == "all"))
                found = entry.version;
        }

        return found;
    }

    private static int? Compare(string? one, string other)
    {
        string[] left = (one ?? "").Split('.');
        string[] right = other.Split('.');
        if (left.Length < 3 || left.Length != right.Length)
            return null;
        int result = 0;
        for (int i = 0; i < left.Length; i++)
        {
            if (!int.TryParse(left[i], NumberStyles.None, CultureInfo.InvariantCulture, out int a)
                || !int.TryParse(right[i], NumberStyles.None, CultureInfo.InvariantCulture, out int b))
            {
                return null;
            }

            if (result == 0)
                result = a.CompareTo(b);
        }

        return result;
    }

    public sealed class Entry
    {
        public string? version;
        public bool forced;
        public string[]? distributionChannels;
    }
}
