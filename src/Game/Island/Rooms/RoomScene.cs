using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

/// <summary>The scene of a room: real space under a camera that looks down on it, built from the room's file.</summary>
public static partial class RoomScene
{
    public static void Build(string roomId)
    {
        GameManagers.Spawn();
        var plan = RoomPlan.Read(roomId);
        if (LaunchOptions.Get("--scene") == roomId)
        {
            GameManager.Instance!.RoomIndex = GameManager.Instance.FindRoomIndexForName(roomId);
            new SceneObject("Open House").Add(new OpenHouse { Plan = plan });
        }

        AddCamera();
        var room = new SceneObject("Room");
        room.Add<RoomTouch>();
        new SceneObject("Backdrop", room).AddBackdrop(plan.Backdrop);
        AddPieces(room, plan);
        AddEvents(room, plan);
        AddFloor(room, plan);
        room.AddDecorations(plan);
        SimManager.Template.Make(room);
        AddLessons(roomId);
        IslandMenus.Enter();
        // The title still covers the room then, and would wear it.
        if (GameManager.Instance is not { HasCameFromStartScreen: true })
            PopupManager.Instance?.SetStatusBarOnScreen(true);
        AudioWrapper.Instance.PlayMusic(plan.Music);
        AudioWrapper.Instance.PlayAmbience("amb_island_" + roomId);
    }

    private static void AddLessons(string roomId)
    {
        var lessons = new SceneObject("Lessons");
        if (RoomData.IsSeasonalRoomId(roomId))
            lessons.Add<TutorialSeasons>();
        else if (RoomCatalogue.Ids[0] == roomId)
            lessons.Add<Tutorial>();
        else
            lessons.Add<TutorialParty>();
    }

    private static void AddPieces(SceneObject room, RoomPlan plan)
    {
        var pieces = new SceneObject("Pieces", room);
        var group = new IslandSceneBackgroundAssets { m_useInitEffect = true };
        foreach (var thing in plan.Pieces)
            group.m_backgroundAssets.Add(pieces.AddThing(thing).Add<IslandSceneBackgroundAsset>());
        pieces.Add(group);
    }

    private static void AddEvents(SceneObject room, RoomPlan plan) => room.Add(new RandomTemplateSpawner
    {
        m_minDelay = 8,
        m_maxDelay = 22,
        m_timedTemplates = [.. plan.Events.Select(static happening => new Template(happening.Effect!, made =>
        {
            made.Transform.Position = RoomScenery.PlaceOf(happening);
            made.Add<ParticleEffect>().Load(happening.Effect!);
        }))],
    });
}
