namespace Plumora.Engine;

/// <summary>
/// Two programs that save into one folder would undo each other's work: the first holds the folder for as long as it runs. However
/// it ends, the system lets go of the folder.
/// </summary>
public sealed class FolderLock : IDisposable
{
    private const int TakenOnWindows = unchecked((int)0x80070020), TakenOnLinux = 11, TakenOnMac = 35;

    private FileStream? m_file;

    /// <summary>Answers no when another program holds the folder. One that is just ending is waited for.</summary>
    public bool Take(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            string path = Path.Combine(folder, "lock");
            m_file = PatientFile.Read(() => PrivateFile.Open(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
            PrivateFile.TakeFromOthers(m_file);
        }
        catch (IOException fault) when (fault.HResult is TakenOnWindows or TakenOnLinux or TakenOnMac)
        {
            return false;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // A disk that takes no new file is no second program; the player hears of it when something is to be saved.
            Log.Error("FolderLock :: the folder can't be held: " + fault.Message);
        }

        return true;
    }

    public void Dispose() => m_file?.Dispose();
}
