using System.Text;

namespace Plumora.Engine;

public sealed class StorageTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("storage").FullName;
    private readonly List<string> m_errors = [];

    public StorageTests()
    {
        Log.Sink = (_, line) => m_errors.Add(line);
        PatientFile.Pause = static _ => { };
    }

    public void Dispose()
    {
        Log.Sink = null;
        Directory.Delete(m_folder, recursive: true);
    }

    [Fact]
    public void Tokens_outlast_the_run_and_nobody_else_can_read_them()
    {
        string path = Path.Combine(m_folder, "data", "tokens"), keyPath = Path.Combine(m_folder, "keys", "key");
        var safe = new TokenSafe(path, keyPath);
        safe.Set("First", "a secret");
        safe.Set("Second", "another");
        safe.Set("Second", null);

        var again = new TokenSafe(path, keyPath);
        Assert.Equal("a secret", again.Get("First"));
        Assert.Equal("", again.Get("Second"));
        Assert.DoesNotContain("secret", Encoding.Latin1.GetString(File.ReadAllBytes(path)));
        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(keyPath));
        }

        // A tampered file, or one that came without its key, is no crash: the player signs in again.
        File.WriteAllBytes(path, [.. File.ReadAllBytes(path).Select(static (at, i) => (byte)(i == 30 ? at ^ 1 : at))]);
        Assert.Equal("", new TokenSafe(path, keyPath).Get("First"));
        File.Delete(keyPath);
        var other = new TokenSafe(path, keyPath);
        other.Set("First", "new");
        Assert.Equal("new", new TokenSafe(path, keyPath).Get("First"));
        Assert.Equal(2, m_errors.Count);
        Assert.DoesNotContain(m_errors, line => line.Contains("secret"));
    }

    [Fact]
    public void Two_computers_that_share_a_folder_leave_each_other_their_tokens()
    {
        string path = Path.Combine(m_folder, "data", "tokens"), firstKey = Path.Combine(m_folder, "first", "key"), secondKey = Path.Combine(m_folder, "second", "key");
        new TokenSafe(path, firstKey).Set("Player", "one");
        for (int day = 1; day <= 2; day++)
        {
            var second = new TokenSafe(path, secondKey);
            Assert.Equal(day == 1 ? "" : "two", second.Get("Player"));
            second.Set("Player", "two");
            second.Set("Day", day.ToString());
            var first = new TokenSafe(path, firstKey);
            Assert.Equal("one", first.Get("Player"));
            first.Set("Day", day.ToString());
        }

        // Whoever had copied the folder alone can still fetch the key.
        File.Copy(firstKey, secondKey, overwrite: true);
        Assert.Equal("one", new TokenSafe(path, secondKey).Get("Player"));
    }

    [Fact]
    public void Tokens_that_somebody_holds_busy_stay_as_they_are()
    {
        string path = Path.Combine(m_folder, "tokens"), keyPath = Path.Combine(m_folder, "key");
        new TokenSafe(path, keyPath).Set("First", "a secret");
        using (new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            var busy = new TokenSafe(path, keyPath);
            busy.Set("Second", "another");
            Assert.Equal(("", "another"), (busy.Get("First"), busy.Get("Second")));
        }

        Assert.Equal("a secret", new TokenSafe(path, keyPath).Get("First"));
    }

    [Fact]
    public void A_folder_has_one_holder_until_that_one_ends()
    {
        using var first = new FolderLock();
        using var second = new FolderLock();
        Assert.True(first.Take(m_folder));
        Assert.False(second.Take(m_folder));
        first.Dispose();
        Assert.True(second.Take(m_folder));
        Assert.Empty(m_errors);
    }

    [Fact]
    public void No_other_user_of_the_machine_can_open_or_hold_what_is_saved()
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // An older game left it.
        string held = Path.Combine(m_folder, "lock");
        File.WriteAllText(held, "");
        File.SetUnixFileMode(held, Owner | UnixFileMode.GroupRead | UnixFileMode.OtherRead);
        using var holder = new FolderLock();
        Assert.True(holder.Take(m_folder));
        new DiskFiles(m_folder).Write(m_folder + "/saved", "new"u8);
        var settings = new DeviceSettings(m_folder + "/settings.json");
        settings.SetInt("level", 7);
        Assert.True(settings.Save());
        Assert.Equal([Owner, Owner, Owner], Directory.GetFiles(m_folder).Select(File.GetUnixFileMode));
    }

    [Fact]
    public void A_file_is_replaced_whole_or_not_at_all()
    {
        var files = new DiskFiles(m_folder);
        string path = files.Root + "/deep/log.txt";
        files.Replace(path, "first"u8);
        files.Replace(path, "second"u8);
        Assert.Equal("second"u8, files.Read(path));
        Assert.Equal([path], files.Files(files.Root + "/deep"));

        // Nothing can be written aside here: what stood before stays.
        Directory.CreateDirectory(path + ".new");
        AssertRefused(path);
        Assert.Equal("second"u8, files.Read(path));

        // Nothing can be put in place there: what was written aside goes.
        Directory.CreateDirectory(files.Root + "/taken/inside");
        AssertRefused(files.Root + "/taken");
        Assert.Empty(files.Files(files.Root));

        // Each system has its own of the two, and whoever saves expects both.
        void AssertRefused(string taken) => Assert.True(Record.Exception(() => files.Replace(taken, "third"u8)) is IOException or UnauthorizedAccessException);
    }

    /// <summary>A log is read at any time. Of a save that is being written, half would be read.</summary>
    [Fact]
    public void A_file_is_read_while_it_grows_but_not_while_it_is_held()
    {
        var files = new DiskFiles(m_folder);
        string path = files.Root + "/growing";
        using (var end = files.Append(path))
        {
            end.Write("so far"u8);
            Assert.Equal("so far"u8, files.Read(path));
        }

        using (files.Hold(path))
            Assert.ThrowsAny<IOException>(() => files.Read(path));
    }

    /// <summary>Elsewhere than on Windows only the first of them has to wait.</summary>
    [Fact]
    public void A_save_waits_for_a_virus_scanner_to_let_go_of_the_file()
    {
        var files = new DiskFiles(m_folder);
        string path = files.Root + "/saved";
        files.Write(path, "old"u8);
        foreach (var save in (Action[])[() => files.Hold(path).Dispose(), () => files.Replace(path, "new"u8), () => files.Move(path, path + ".old")])
        {
            using var scanner = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read);
            PatientFile.Pause = _ => scanner.Dispose();
            save();
        }

        Assert.Equal("new"u8, files.Read(path + ".old"));
    }
}
