using System.Diagnostics;
using System.Drawing;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;

// --window 576x1024 opens a window of that size; --data names the folder for what is saved;
// --level 7 starts with that level instead of the one reached last; --auto lets the game play by itself.
string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : null;

string data = Option("--data")
    ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Plumora");
Size? size = Option("--window")?.Split('x') is [var width, var height] ? new Size(int.Parse(width), int.Parse(height)) : null;

string keys = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create), "Plumora");

using var world = new World
{
    Settings = new DeviceSettings(Path.Combine(data, "settings.json")),
    Data = new DiskFiles(data),
    Temporary = new DiskFiles(Path.Combine(data, "temporary")),
    Tokens = new TokenSafe(Path.Combine(data, "tokens"), Path.Combine(keys, "tokens.key")),
};
world.Web.Transport = new HttpTransport();
using var window = new DesktopWindow(world, "Plumora", Start, size);
window.FrameDone += TellStart;
window.Run();

void TellStart(double ownSeconds, double wholeSeconds)
{
    window.FrameDone -= TellStart;
    Log.Info($"Program :: first frame {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
}

void Start()
{
    SoundSystem.Create(new SoundDevice());
    world.Scenes.Register(LevelScene.Name, LevelScene.Build);
    if (args.Contains("--auto"))
        world.Scenes.Loaded += _ => PlayByItself();
    GameManagers.Spawn();
    if (Option("--level") is { } level)
        GameManager.Instance!.StartLevel(int.Parse(level) - 1);
    else
        GameManager.Instance!.StartLastLevel();
}

void PlayByItself()
{
    if (world.Scenes.FindComponent<GridInput>() is { } input)
        input.useAutoPlay = true;
}
