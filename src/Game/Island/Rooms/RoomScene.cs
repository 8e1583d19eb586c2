using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The scene of a room: real space under a camera that looks down on it, built from the room's file.</summary>
public static partial class RoomScene
{
    public static void Build(string roomId)
    {
        GameManagers.Spawn();
        var game = GameManager.Instance!;
        if (LaunchOptions.Get("--scene") == roomId)
            BringEverybodyHome(game, roomId);

        var plan = RoomPlan.Read(roomId);
        AddCamera();
        var room = new SceneObject("Room");
        room.Add<RoomTouch>();
        new SceneObject("Backdrop", room).AddBackdrop(plan.Backdrop);
        AddPieces(room, plan);
        AddFloor(room, plan);
        AddPoints(room, plan);
        AddDecorations(room, plan);
        if (World.Current.Scenes.FindComponent<DragLogic>() == null)
            new SceneObject("Home").Add<DragLogic>();
        AudioWrapper.Instance.PlayMusic(plan.Music);
        AudioWrapper.Instance.PlayAmbience(plan.Ambience);
    }

    /// <summary>Somebody only looks at the room, so all that can be in it is.</summary>
    private static void BringEverybodyHome(GameManager game, string roomId)
    {
        game.RoomIndex = game.FindRoomIndexForName(roomId);
        if (Inventory.Instance is not { } inventory || GameConfig.GetRoomConfig(game.RoomIndex) is not { } config)
            return;
        foreach (var entry in config.roomHatchlings ?? [])
        {
            if (inventory.GetHatchlingItem(entry.hatchling) == null)
                inventory.ApplyOperation(new Inventory.OperationAddHatchling(entry.hatchling!, null, isNew: false));
        }
    }

    private static void AddPieces(SceneObject room, RoomPlan plan)
    {
        var pieces = new SceneObject("Pieces", room);
        var group = new IslandSceneBackgroundAssets { m_useInitEffect = true };
        foreach (var thing in plan.Pieces)
            group.m_backgroundAssets.Add(pieces.AddThing(thing).Add<IslandSceneBackgroundAsset>());
        pieces.Add(group);
    }
}
