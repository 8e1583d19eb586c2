using System.Collections.Concurrent;
using System.Net;
using System.Text;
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
