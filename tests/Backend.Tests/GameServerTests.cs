using System.Net;
using Plumora.Backend.Accounts;
using Plumora.Backend.Storage;
using Plumora.Backend.Web;
using Plumora.Engine;

namespace Plumora.Backend;

public sealed class GameServerTests
{
    [Fact]
    public async Task Without_a_token_nobody_gets_in()
    {
        await using var server = new GameServer(new ServerSettings()) { Tokens = new OneToken() };
        await server.Start();
        using var web = new HttpClient { BaseAddress = new Uri(server.Address) };
        foreach (string address in (string[])["/", "/api/v4/inventory/apply", "/nothing?accessToken=old"])
            Assert.Equal(HttpStatusCode.Unauthorized, (await web.GetAsync(address, TestContext.Current.CancellationToken)).StatusCode);
        Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync("/nothing?accessToken=good", TestContext.Current.CancellationToken)).StatusCode);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_change_happens_whole_or_not_at_all(bool isInMemory)
    {
        string folder = Directory.CreateTempSubdirectory("server").FullName;
        string? path = isInMemory ? null : Path.Combine(folder, "inner", "server.db");
        using (var database = new Database(path))
        {
            database.Change(transaction => transaction.Keep("one", new Note { text = "first" }));
            Assert.Throws<InvalidOperationException>(() => database.Change(transaction =>
            {
                transaction.Keep("one", new Note { text = "second" });
                throw new InvalidOperationException();
            }));
            Assert.Equal("first", database.Read(transaction => transaction.Find<Note>("one"))!.text);
            Parallel.For(0, 200, _ => database.Change(transaction =>
            {
                var note = transaction.Find<Note>("count") ?? new Note();
                note.count++;
                transaction.Keep("count", note);
            }));
            Assert.Equal(200, database.Read(transaction => transaction.Find<Note>("count"))!.count);
        }

        if (path != null && !OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_damaged_file_is_replaced_but_not_one_that_cannot_be_read_now()
    {
        string folder = Directory.CreateTempSubdirectory("server").FullName;
        string path = Path.Combine(folder, "server.db");
        File.WriteAllText(path, new string('x', 5000));
        using (var database = Database.OpenOrReplace(path))
            database.Change(transaction => transaction.Keep("one", new Note { text = "new" }));
        Assert.Equal(5000, new FileInfo(path + ".damaged").Length);

        // The first pages are whole, so it opens; what the players own isn't.
        byte[] bytes = File.ReadAllBytes(path);
        Random.Shared.NextBytes(bytes.AsSpan(bytes.Length / 4));
        File.WriteAllBytes(path, bytes);
        using (var database = Database.OpenOrReplace(path))
        {
            Assert.Null(database.Read(transaction => transaction.Find<Note>("one")));
            const long OnTheDiskAtOnce = 2;
            Assert.Equal(OnTheDiskAtOnce, database.Read(transaction => transaction.Get<long>("PRAGMA synchronous")));
        }

        PatientFile.Pause = static _ => { };
        File.Move(path, path + ".away");
        Directory.CreateDirectory(path);
        Assert.ThrowsAny<Exception>(() => Database.OpenOrReplace(path));
        Assert.True(Directory.Exists(path));
        Directory.Delete(folder, recursive: true);
    }

    private sealed class Note
    {
        public string text = "";
        public int count;
    }

    private sealed class OneToken : IAccessTokens
    {
        public string? FindPlayer(string accessToken) => accessToken == "good" ? "player" : null;
    }
}
