using Lumet;
using Plumora.Backend.Calendar;
using Plumora.Backend.Web;
using Plumora.Engine;
using Plumora.Game;
using Plumora.Game.Player;
using Plumora.Game.Services;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend;

/// <summary>A device and a server that know each other, through the real web door.</summary>
internal static class ServerStage
{
    /// <summary>Games that wait hold a thread each, and the servers need some beside them.</summary>
    private const int Threads = 64;

    private const int MostFrames = 30_000;

    private static readonly IdentitySessionParameters s_noClient = new();

    extension(GameStage device)
    {
        public GameClient Client => GameClient.Instance!;

        /// <summary>The game starts, with the way to a server before it.</summary>
        public GameStage StartAt(GameServer server, IWebTransport? way = null, params string[] launchOptions) =>
            device.StartAt(server.Address, server.Desk, way, launchOptions);

        public GameStage StartAt(string address, IAccountServer accounts, IWebTransport? way, params string[] launchOptions)
        {
            device.Kill();
            var prompt = new PromptWay(device.World, way ?? new HttpTransport(), accounts);
            device.World.Web.Transport = prompt;
            HatchConfig.HomeServer = Task.FromResult(address);
            VornSDK.Server = prompt;
            return device.Start(launchOptions);
        }

        /// <summary>As a new player, or as one who was here before.</summary>
        public SignedIn SignIn(GameServer server, SignedIn? known = null)
        {
            var reply = Wait(known == null
                ? server.Desk.Ask(new RegisterPlayer("", ""))
                : server.Desk.Ask(new RestorePlayer(known.RefreshToken, known.CustomerId, "", "")));
            device.Enter(reply.Value!);
            return reply.Value!;
        }

        public void Enter(SignedIn player) => device.Services.EndLogin(new Session(s_noClient, player), HatchServices.UserLoginStatuses.SameUser);

        /// <summary>Frames go on while the server works.</summary>
        public void WaitFor(Func<bool> test, string what = "the server's answer")
        {
            for (int frame = 0; frame < MostFrames && !test(); frame++)
            {
                device.World.Step(0.001);
                Thread.Sleep(1);
            }

            Assert.True(test(), what + " never came");
        }

        /// <summary>Asks for the player's status and answers how that ended.</summary>
        public GameRequestError Sync(string reason = "test")
        {
            GameRequestError? end = null;
            device.Client.PlayerStatus((error, _) => end = error, false, reason);
            device.WaitFor(() => end != null);
            return end!.Value;
        }

        public int Count(ItemTypes type) => PlayerState.Current.First(type)?.count ?? 0;

        public List<string> Owned() => Describe(PlayerState.Current.Items);
    }

    /// <summary>Without settings nothing goes on there, whatever day it is.</summary>
    public static GameServer Start(ServerSettings? settings = null)
    {
        ThreadPool.SetMinThreads(Threads, Threads);
        var server = new GameServer(settings ?? new ServerSettings { Calendar = new EventCalendar() });
        Wait(server.Start());
        return server;
    }

    public static void Stop(GameServer server) => Wait(server.DisposeAsync().AsTask());

    public static List<string> Owned(GameServer server, string playerId) => Owned(server.Database, playerId);

    public static List<string> Owned(Storage.Database database, string playerId) =>
        Describe(database.Read(transaction => Players.Players.Find(transaction, playerId))!.Value.Items);

    /// <summary>A game belongs to the thread that steps it, so a test must not go on elsewhere.</summary>
    private static void Wait(Task task) => Task.Run(() => task).GetAwaiter().GetResult();

    private static T Wait<T>(Task<T> task) => Task.Run(() => task).GetAwaiter().GetResult();

    private static List<string> Describe(IEnumerable<InventoryItemBase> items) =>
    [
        .. items.Where(static item => item is not LivesInventoryItem)
            .Select(static item => $"{item.itemType} {item.stringId} {item.instanceId} {item.count} {item.level} {(item as HatchlingInventoryItem)?.outfitId}")
            .Order(StringComparer.Ordinal),
    ];
}
