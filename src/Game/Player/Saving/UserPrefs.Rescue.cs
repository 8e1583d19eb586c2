using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>What becomes of a file that is damaged, busy, half written or out of reach.</summary>
public sealed partial class UserPrefs
{
    /// <summary>A write that was interrupted between writing and renaming has left the latest state beside the file.</summary>
    private string? TakeNewerCopy(string fileName)
    {
        var files = World.Data;
        if (Leftovers(fileName).FirstOrDefault() is not { } copy || !copy.StartsWith(fileName + NewCopy, StringComparison.Ordinal)
            || !IsFilled(fileName) || files.ChangedAt(copy) <= files.ChangedAt(fileName) || Open(copy) is not { } text)
        {
            return null;
        }

        try
        {
            files.Delete(fileName);
            files.Move(copy, fileName);
            DeleteLeftovers(fileName);
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            Log.Error("UserPrefs :: can't put the latest copy in place: " + fault.Message);
        }

        return text;
    }

    /// <summary>Puts the best copy that an interrupted write left into the file's place.</summary>
    private string? Recover(string fileName)
    {
        // A leftover that somebody has kept busy can be older than the second copy.
        foreach (string leftover in Leftovers(fileName).Append(fileName + SecondCopy).Where(World.Data.Exists).OrderByDescending(World.Data.ChangedAt))
        {
            if (Open(leftover) is not { } text)
                continue;
            try
            {
                if (IsFilled(fileName))
                {
                    if (!SetAside(fileName))
                        return text;
                }
                else if (World.Data.Exists(fileName))
                {
                    World.Data.Delete(fileName);
                }

                World.Data.Move(leftover, fileName);
                DeleteLeftovers(fileName);
                Log.Warning("UserPrefs :: an interrupted write was mended: " + fileName);
            }
            catch (Exception fault) when (IsFileFault(fault))
            {
                Log.Error("UserPrefs :: can't put a rescued copy in place: " + fault.Message);
            }

            m_fileCache[fileName] = text;
            return text;
        }

        return null;
    }

    /// <summary>The second copy says what the busy file holds. Knowing that, the player can go on and save, as soon as the file is free.</summary>
    private string? ReadCopyOfUnread(string fileName)
    {
        if (Open(fileName + SecondCopy) is not { } text)
            return null;
        m_unread.Remove(fileName);
        Log.Warning("UserPrefs :: going on with the second copy of " + fileName);
        return text;
    }

    private bool SetAside(string fileName)
    {
        string aside = fileName + ".damaged." + UnixSeconds();
        while (World.Data.Exists(aside + ".txt"))
            aside += "+";
        try
        {
            World.Data.Move(fileName, aside + ".txt");
            m_blocked.Remove(fileName);
            Log.Error("UserPrefs :: " + fileName + " is damaged and was set aside as " + NameOf(aside + ".txt"));
            return true;
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            m_blocked.Add(fileName);
            Log.Error("UserPrefs :: " + fileName + " is damaged and can't be set aside: " + fault.Message);
            return false;
        }
    }

    /// <summary>Where a folder can't be entered its files seem to be missing, and yet they are there.</summary>
    private bool IsOutOfReach(string fileName)
    {
        try
        {
            World.Data.Read(fileName);
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            if (PatientFile.IsBusy(fault))
                m_unread.Add(fileName);
        }

        return m_unread.Contains(fileName);
    }

    private void DeleteLeftovers(string fileName)
    {
        foreach (string leftover in Leftovers(fileName))
            Try(() => World.Data.Delete(leftover));
    }

    /// <summary>Copies of interrupted writes, the latest first, and of one write the new text before the old.</summary>
    private IEnumerable<string> Leftovers(string fileName) =>
        FilesBeside(fileName)
            .Where(path => path.StartsWith(fileName + NewCopy, StringComparison.Ordinal) || path.StartsWith(fileName + OldCopy, StringComparison.Ordinal))
            .OrderByDescending(path => long.TryParse(path.Split('.')[^2], out long number) ? number : 0)
            .ThenByDescending(path => path.StartsWith(fileName + NewCopy, StringComparison.Ordinal))
            .ToList();

    private IReadOnlyList<string> FilesBeside(string fileName)
    {
        try
        {
            return World.Data.Files(FolderOf(fileName));
        }
        catch (UnauthorizedAccessException)
        {
            return [];
        }
    }
}
