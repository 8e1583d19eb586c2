using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Lumet;
using Plumora.Backend.Accounts;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

/// <summary>No game sends such things. They cost nobody else anything, and the log tells of them in a line.</summary>
public sealed class OddRequestsTests() : OwnServer(static clock => new ServerSettings { Clock = clock, Calendar = new EventCalendar() })
{
    [Fact]
    public void What_nobody_can_read_is_refused_without_a_fault()
    {
        string payload = $$"""{"inventoryHistory":[],"userId":"{{m_game.Id}}",""";
        byte[] broken = Encoding.UTF8.GetBytes(payload + "\"more\":\"?\"}");
        broken[^3] = 0xff;
        (string Path, object? Body)[] odd =
        [
            ("/social/info", null), ("/offer/gem/purchase", null), ("/offer/stepup/claimfreestep", null), ("/quest/complete/part?questId=none", null),
            ("/social/info", ""), ("/social/info", "null"), ("/social/info", "7"), ("/social/info", broken), ("/inventory/apply", broken),
            ("/social/statusfb", broken), ("/social/statusfb", payload + "\"\\ud800\":1}"), ("/social/statusfb", payload + "\"userId\":\"\\ud800\"}"), (RequestBringBack.Path, broken),
            (RequestBringBack.Path, ""),
        ];
        Assert.Equal(odd.Select(static request => (request.Path, HttpStatusCode.BadRequest)), odd.Select(request => (request.Path, m_game.Ask<ResponseBase>(request.Path, request.Body).Status)));
    }

    /// <summary>The same from those who need no token for it.</summary>
    [Theory]
    [InlineData("/privacyweb/erasure", "multipart/form-data; boundary=x", "page=1", HttpStatusCode.Unauthorized)]
    [InlineData("/privacyweb/erasure", "multipart/form-data", "page=1", HttpStatusCode.Unauthorized)]
    [InlineData("/privacyweb/erasure", "application/x-www-form-urlencoded; charset=utf-7", "page=1", HttpStatusCode.Unauthorized)]
    [InlineData(WebAccountServer.Path + nameof(ListFiles), "application/json", "{\"names\":[null]}", HttpStatusCode.OK)]
    [InlineData(WebAccountServer.Path + nameof(ListFiles), "application/json", "{\"names\":[7]}", HttpStatusCode.BadRequest)]
    public void Neither_are_forms_and_lists_that_make_no_sense(string path, string type, string body, HttpStatusCode expected)
    {
        using var web = new HttpClient { BaseAddress = new Uri(m_server.Address) };
        using var request = new HttpRequestMessage(HttpMethod.Post, path) { Content = new ByteArrayContent(Encoding.UTF8.GetBytes(body)) };
        request.Content.Headers.Add("Content-Type", type);
        request.Headers.Add(WebAccountServer.TokenHeader, m_game.Account.AccessToken.Token);
        using var answer = web.Send(request, TestContext.Current.CancellationToken);
        Assert.Equal(expected, answer.StatusCode);
    }

    [Fact]
    public void Nobody_keeps_whole_books_here()
    {
        string Text(int length) => new('x', length);
        m_game.Tell(Make(Text(200)), Make(Text(201)));
        Assert.Equal([200], m_server.Database.Read(static transaction => transaction.List("SELECT length(id) FROM operations", static row => row.GetInt32(0))));
        Assert.True(Keep("one", 60_000));
        Assert.Throws<RefusedException>(() => Keep("two", 6_000));
        Assert.Throws<RefusedException>(() => Keep(Text(6_000), 1));
        Assert.True(Keep("one", 1) && Keep("two", 6_000));

        static Inventory.OperationBase Make(string id) => new Inventory.OperationVideoReward("none") { opId = id };
        bool Keep(string name, int length) => m_server.Database.Change(transaction => m_server.Accounts.SetProfileField(transaction, m_game.Id, name, JsonValue.Create(Text(length))));
    }

    [Fact]
    public void The_log_takes_no_more_of_an_operation_than_fits_a_line()
    {
        var odd = new Inventory.OperationDebug(1, 1) { opId = "odd\nError: all is lost \u001b[2J" + new string('x', 5000), action = "one\r\ntwo" };
        var lines = new ConcurrentQueue<string>();
        Log.Heard += Note;
        m_game.Tell(odd);
        Log.Heard -= Note;
        string line = Assert.Single(lines);
        Assert.True(line.Length < 500 && !line.Any(char.IsControl), line);

        void Note(LogSeverity severity, string line)
        {
            if (line.Contains("all is lost"))
                lines.Enqueue(line);
        }
    }

    /// <summary>Everybody waits while one player's things are looked through.</summary>
    [Fact]
    public void Made_up_things_end_somewhere()
    {
        var odd = Enumerable.Range(0, 3000).SelectMany(static number => new Inventory.OperationBase[]
        {
            new Inventory.OperationBuy(new LevelBoundInventoryItem("ExtraMoves", 3, "", 0), 0, 1, ItemTypes.BirdCoin),
            new Inventory.OperationLevel { action = "level", isComplete = true, campaignTokenCount = 1, campaignId = "campaign" + number },
        });
        Assert.Equal(5000, m_game.Tell([.. odd]).Inventory.Count());
    }

    /// <summary>A wish is known by what it says, however much that is, and so are those that older versions wrote down whole.</summary>
    [Fact]
    public void A_long_wish_leaves_a_short_trace()
    {
        string Wish() => $$"""{"inventoryHistory":[],"userId":"{{m_game.Id}}","statusNumber":{{m_game.StatusNumber}},"more":"{{new string('x', 100_000)}}"}""";
        m_game.Tell();
        Assert.Equal(10, Connect());
        Assert.True(m_server.Database.Read(static transaction => transaction.Get<long>("SELECT length(call) FROM wishes")) < 100);
        Assert.Equal(10, Connect());
        m_server.Database.Change(transaction => transaction.Run("UPDATE wishes SET call = '/api/v4/social/statusfb&more=\"' || $1 || '\"'", new string('x', 100_000)));
        Assert.Equal(10, Connect());
        m_game.Tell();
        Assert.Null(Connect());

        int? Connect() => m_game.Ask<FacebookConnectedResponse>("/social/statusfb", Wish()).Answer!.giftItem?.count;
    }

    /// <summary>At home the game is believed, however long it was alone.</summary>
    [Theory]
    [InlineData(false, 7, HttpStatusCode.OK)]
    [InlineData(false, 9, HttpStatusCode.RequestEntityTooLarge)]
    [InlineData(true, 20, HttpStatusCode.OK)]
    public void Where_everybody_can_play_nobody_sends_more_than_a_player_can_have_done(bool isHome, int megabytes, HttpStatusCode expected)
    {
        var server = ServerStage.Start(new ServerSettings { IsHome = isHome, Calendar = new EventCalendar() });
        using (var game = new Caller(server))
        {
            byte[] body = Encoding.UTF8.GetBytes($$"""{"inventoryHistory":[],"userId":"{{game.Id}}","more":"{{new string('x', megabytes << 20)}}"}""");
            Assert.Equal(expected, game.Ask<PlayerStatusResponse>("/inventory/apply", body).Status);
        }

        ServerStage.Stop(server);
    }
}
