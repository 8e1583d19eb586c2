using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class SingletonSpawnerTests : IDisposable
{
    private static readonly Template s_first = new("First", made => made.Add<FirstManager>());
    private static readonly Template s_second = new("Second", made =>
    {
        made.Add<SingletonAttachToRoot>();
        made.Add<SecondManager>();
    });

    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_errors = [];

    public SingletonSpawnerTests() => Log.Sink = (severity, line) =>
    {
        if (severity == LogSeverity.Error)
            m_errors.Add(line);
    };

    public void Dispose()
    {
        m_world.Dispose();
        Log.Sink = null;
    }

    [Fact]
    public void Managers_are_made_once_in_a_run_and_survive_scenes()
    {
        m_world.Scenes.Register("Start", () => AddSpawner());
        m_world.Scenes.LoadNow("Start");
        Assert.True(SingletonSpawner.SpawnDone);
        var first = FirstManager.Instance!;
        Assert.Equal("General singleton root", first.Object.Parent!.Name);
        Assert.Null(SecondManager.Instance!.Object.Parent);
        Assert.Equal("Second", SecondManager.Instance.Name);
        Assert.Equal(["Singleton already instantiated: First"], m_errors);

        m_world.Scenes.LoadNow("Start");
        m_world.Step();
        Assert.Same(first, FirstManager.Instance);
        Assert.Null(m_world.Scenes.Find("Spawner"));

        // The newer one takes the older one's place, and the older one's end changes nothing.
        var newer = s_first.Make().Get<FirstManager>();
        Assert.Equal("Singleton First spawned twice", m_errors[^1]);
        first.Object.RemoveNow();
        Assert.Same(newer, FirstManager.Instance);
        newer!.Object.RemoveNow();
        Assert.Null(FirstManager.Instance);
    }

    [Fact]
    public void Only_the_devices_named_get_their_managers()
    {
        var spawner = new SceneObject("Spawner").Add(new SingletonSpawner
        {
            m_platformSingletons =
            [
                new([], s_first),
                new([DeviceInfo.ActiveDeviceFamily], s_second),
            ],
        });
        Assert.Null(FirstManager.Instance);
        Assert.NotNull(SecondManager.Instance);
        spawner.DestroyAll();
        Assert.Null(SecondManager.Instance);
        Assert.False(SingletonSpawner.SpawnDone);
    }

    [Fact]
    public void A_scene_spawner_goes_on_after_a_missing_path()
    {
        new SceneObject("Spawner").Add(new SceneSpawner
        {
            m_singletons = ["Managers/Missing.prefab", "Managers/First.prefab"],
            Find = path => path == "Managers/First" ? s_first : null,
        });
        Assert.NotNull(FirstManager.Instance);
        Assert.Equal(["Failed to load Managers/Missing.prefab"], m_errors);
    }

    private static void AddSpawner() => new SceneObject("Spawner").Add(new SingletonSpawner
    {
        m_commonSingletons = [s_first, s_first, s_second],
    });

    private sealed class FirstManager : SceneSingleton<FirstManager, SingletonPolicyDontDestroy>;

    private sealed class SecondManager : SceneSingleton<SecondManager, SingletonPolicyDontDestroy>;
}
