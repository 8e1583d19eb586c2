using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>
/// Encrypted files that survive a crash at any moment. A new text is written aside and forced onto the disk, the old file steps
/// back, the new one takes its place, and only then the old one goes. So one whole copy is there at every step, and a reader finds it.
/// </summary>
public sealed partial class UserPrefs
{
    private const string NewCopy = ".TEMP.";
    private const string OldCopy = ".ALT.";
    private const string SecondCopy = ".copy";
    private const string EmptyObject = "{}";

    private static readonly UTF8Encoding s_strictText = new(encoderShouldEmitUTF8Identifier: false, throwOnInvalidBytes: true);

    private readonly Dictionary<string, string> m_fileCache = [];
    private readonly Dictionary<string, CryptoUtility> m_keys = [];

    /// <summary>Damaged files that couldn't be set aside yet: nothing may be written over them.</summary>
    private readonly HashSet<string> m_blocked = [];

    /// <summary>Files that somebody else kept busy: they may be whole, so nothing may take their place in this run.</summary>
    private readonly HashSet<string> m_unread = [];

    /// <summary>The text of a user's file; empty when there is none that can be read.</summary>
    public string ReadAllText(string fileName)
    {
        if (m_fileCache.TryGetValue(fileName, out string? cached))
            return cached;
        string text = ReadTextFile(fileName);
        m_fileCache[fileName] = text;
        return text;
    }

    /// <summary>Replaces a user's file, with the key of the user whose folder it lies in. Answers whether the text is safe.</summary>
    public bool WriteAllText(string fileName, string text) => WriteAllText(fileName, text, null);

    private bool WriteAllText(string fileName, string text, Action<Exception>? failedLater)
    {
        if (failedLater == null)
            FinishWriting();
        if (string.IsNullOrEmpty(text))
        {
            Log.Error("[UserPrefs] WriteAllText - EMPTY CONTENT! THIS SHOULD NOT HAPPEN! REPORT TO DEVS!");
            return false;
        }

        if (m_fileCache.TryGetValue(fileName, out string? cached) && cached == text)
            return true;
        if (m_unread.Contains(fileName))
            return false;
        m_fileCache[fileName] = text;
        try
        {
            var replacing = PrepareToReplace(fileName, text);
            if (failedLater == null)
                replacing();
            else
                StartWriting(replacing, failedLater);
            return true;
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            Forget(fileName, fault);
            return false;
        }
    }

    /// <summary>What the file holds now is unknown, so the next attempt has to write again.</summary>
    private void Forget(string fileName, Exception fault)
    {
        m_fileCache.Remove(fileName);
        Log.Error("Error while writing file: " + fileName + " Exception: " + fault.Message);
    }

    public void EnsureFile(string fileName)
    {
        FinishWriting();
        if (IsFilled(fileName) || Recover(fileName) != null || IsOutOfReach(fileName))
            return;
        m_fileCache.Remove(fileName);
        WriteAllText(fileName, EmptyObject);
    }

    /// <summary>What is left to do touches nothing but the files, so any thread can do it.</summary>
    private Action PrepareToReplace(string fileName, string text)
    {
        var files = World.Data;
        files.MakeFolder(FolderOf(fileName));
        if (m_blocked.Contains(fileName) && !SetAside(fileName))
            throw new IOException("a damaged file is in the way");
        byte[] bytes = Seal(fileName, text);
        string number = UnixSeconds();
        return () => Replace(files, fileName, bytes, number);
    }

    private static void Replace(IDataFiles files, string fileName, byte[] bytes, string number)
    {
        string newCopy = fileName + NewCopy + number + ".txt";
        string oldCopy = fileName + OldCopy + number + ".txt";
        bool hasOld = files.Exists(fileName);
        bool isWritten = false, steppedBack = false;
        try
        {
            using (hasOld ? Hold(files, fileName) : null)
                files.Write(newCopy, bytes);
            isWritten = true;
            if (hasOld)
            {
                if (files.Exists(oldCopy))
                    files.Delete(oldCopy);
                files.Move(fileName, oldCopy);
                steppedBack = true;
            }

            files.Move(newCopy, fileName);
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            if (steppedBack)
                Try(() => files.Move(oldCopy, fileName));
            if (!isWritten || files.Exists(fileName))
                Try(() => files.Delete(newCopy));
            throw;
        }

        if (hasOld)
            Try(() => files.Delete(oldCopy));
    }

    /// <summary>A disk can lose or spoil a file that was whole; then there is a second one.</summary>
    private void CopySaved()
    {
        var files = World.Data;
        var copies = new List<(string Path, byte[] Bytes)>();
        foreach (string saved in m_uncopiedUserIds.Select(PrefsPathOf))
        {
            if (m_fileCache.TryGetValue(saved, out string? text) && text.Length > 0 && files.Exists(saved))
                copies.Add((saved + SecondCopy, Seal(saved, text)));
        }

        m_uncopiedUserIds.Clear();
        StartWriting(() => copies.ForEach(copy => files.Replace(copy.Path, copy.Bytes)), TellLeftover);
    }

    private string ReadTextFile(string fileName)
    {
        FinishWriting();
        Log.Warning("ReadAllText: " + fileName);
        if (TakeNewerCopy(fileName) is { } newer)
            return newer;
        if (Open(fileName) is { } text)
        {
            DeleteLeftovers(fileName);
            return text;
        }

        if (m_unread.Contains(fileName))
            return ReadCopyOfUnread(fileName) ?? "";
        if (Recover(fileName) is { } rescued)
            return rescued;
        if (IsFilled(fileName))
            SetAside(fileName);
        // An empty object is a fine start for a player, but as a cached configuration it would take every value away.
        if (NameOf(fileName) == PrefsFileName)
            EnsureFile(fileName);
        return "";
    }

    /// <summary>The whole text of a file, or none when it is missing, empty, damaged or sealed with another key.</summary>
    private string? Open(string path)
    {
        try
        {
            if (!World.Data.Exists(path))
                return null;
            byte[]? bytes = PatientFile.Read(() => World.Data.Read(path));
            if (bytes.Length == 0)
                return null;
            if (IsSealed(bytes))
                bytes = KeyFor(path).Decrypt(bytes, 2);
            else if (bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble))
                bytes = bytes[Encoding.UTF8.Preamble.Length..];
            return bytes != null && IsWhole(path, bytes) ? s_strictText.GetString(bytes) : null;
        }
        catch (Exception fault) when (IsFileFault(fault) || fault is DecoderFallbackException)
        {
            if (PatientFile.IsBusy(fault))
                m_unread.Add(path);
            Log.Error("UserPrefs :: can't read " + path + ": " + fault.Message);
            return null;
        }
    }

    /// <summary>Half a file can still decrypt; only its text tells whether it is all there.</summary>
    private static bool IsWhole(string path, byte[] bytes)
    {
        if (!NameOf(path).Contains(".json", StringComparison.Ordinal))
            return bytes.Length > 0;
        try
        {
            var reader = new Utf8JsonReader(bytes);
            if (!reader.Read() || (NameOf(path).StartsWith(PrefsFileName, StringComparison.Ordinal) && reader.TokenType != JsonTokenType.StartObject))
                return false;
            while (reader.Read())
            {
            }

            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private byte[] Seal(string fileName, string text)
    {
        byte[] hidden = KeyFor(fileName).Encrypt(Encoding.UTF8.GetBytes(text)) ?? throw new IOException("the text can't be encrypted");
        return [(byte)'E', (byte)'N', .. hidden];
    }

    private static bool IsSealed(byte[] bytes) => bytes.Length >= 2 && bytes[0] == 'E' && bytes[1] == 'N';

    /// <summary>The key of the user whose folder holds the file: an answer for somebody who has left stays theirs.</summary>
    private CryptoUtility KeyFor(string fileName)
    {
        string owner = m_currentUserId;
        if (fileName.StartsWith(persistentDataPath + "/", StringComparison.Ordinal))
            owner = UserFolder.UserOf(fileName[(persistentDataPath.Length + 1)..].Split('/')[0]);
        return KeyOf(owner);
    }

    private CryptoUtility KeyOf(string userId)
    {
        if (!m_keys.TryGetValue(userId, out var key))
            m_keys[userId] = key = new CryptoUtility(userId + StorageSettings.Current.PasswordSuffix, StorageSettings.Current.Salt);
        return key;
    }

    /// <summary>Whoever may not read a file can still put another in its place.</summary>
    private static IDisposable? Hold(IDataFiles files, string fileName)
    {
        try
        {
            return files.Hold(fileName);
        }
        catch (UnauthorizedAccessException)
        {
            return null;
        }
    }

    private bool IsFilled(string fileName) => World.Data.Size(fileName) > 0;

    private void DeleteFolder(string folder)
    {
        FinishWriting();
        ForgetBelow(folder);
        if (World.Data.FolderExists(folder))
            World.Data.DeleteFolder(folder);
    }

    private void ForgetBelow(string folder)
    {
        foreach (string path in m_fileCache.Keys.Where(path => path.StartsWith(folder + "/", StringComparison.Ordinal)).ToList())
            m_fileCache.Remove(path);
        m_blocked.RemoveWhere(path => path.StartsWith(folder + "/", StringComparison.Ordinal));
        m_unread.RemoveWhere(path => path.StartsWith(folder + "/", StringComparison.Ordinal));
    }

    private static void Try(Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault) when (IsFileFault(fault))
        {
            TellLeftover(fault);
        }
    }

    private static void TellLeftover(Exception fault) => Log.Warning("UserPrefs :: a leftover stays for now: " + fault.Message);

    private string UnixSeconds() =>
        World.Time.Provider.GetUtcNow().ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture);

    private static bool IsFileFault(Exception fault) =>
        fault is IOException or UnauthorizedAccessException or CryptographicException or NotSupportedException;

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    private static string FolderOf(string path) => path[..path.LastIndexOf('/')];
}
