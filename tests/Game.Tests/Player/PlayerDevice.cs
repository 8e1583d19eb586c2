using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Services;

namespace Plumora.Game.Player;

/// <summary>One device: its disk and settings outlast the game, which can be started, killed and started again.</summary>
internal sealed class PlayerDevice : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("device").FullName;

    public readonly MemoryFiles Disk = new();
    public readonly SetClock Clock = new();
    public readonly List<string> Errors = [];

    public PlayerDevice()
    {
        Log.Sink = (severity, line) =>
        {
            if (severity == LogSeverity.Error)
                Errors.Add(line);
        };
    }

    public World World { get; private set; } = null!;
    public CutFiles Files { get; private set; } = null!;
    public ContentFiles? Content { get; set; }

    public UserPrefs Prefs => UserPrefs.Instance!;
    public Inventory Inventory => Inventory.Instance!;
    public GameProgress Progress => GameProgress.Instance!;
    public HatchServices Services => Hatch.Services!;

    public string UserFolder => Prefs.UserDataPath;

    /// <summary>The game as the player opens it. Whatever ran before is gone without a word.</summary>
    public PlayerDevice Start(bool all = true, Action? before = null)
    {
        Files = new CutFiles(Disk);
        World = new World(Clock)
        {
            OnFault = (_, fault) => throw fault,
            Data = Files,
            Settings = new DeviceSettings(Path.Combine(m_folder, "settings.json")),
        };
        if (Content != null)
            World.Content = Content;
        new SceneObject("Hatch").Add<Hatch>();
        new SceneObject("GameManager").Add<GameManager>();
        before?.Invoke();
        foreach (var template in all ? PlayerState.Singletons : PlayerState.Singletons[..1])
            template.Make();
        World.Step();
        return this;
    }

    public void Login(string accountId, HatchServices.UserLoginStatuses status, string customer = "c") => Services.EndLogin(
        new Lumet.Session(accountId, new Lumet.Player(customer)), status);

    public void Dispose()
    {
        Log.Sink = null;
        Directory.Delete(m_folder, recursive: true);
    }

    internal sealed class SetClock : TimeProvider
    {
        public DateTime Now { get; set; } = DateTime.Parse("2026-05-01T12:00:00Z", CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);

        public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);
    }
}
