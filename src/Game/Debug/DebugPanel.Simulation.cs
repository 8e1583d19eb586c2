using System.Globalization;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

/// <summary>Brings a new player as far as a tester wants, with all that real wins would have brought.</summary>
public sealed partial class DebugPanel
{
    /// <summary>Whoever plays now goes on from there; the server hears of it once.</summary>
    public void SimulatePlayUntilLevel(int levelToComplete)
    {
        int level = Math.Clamp(levelToComplete, 0, Game.LevelsCount - 1);
        if (level >= 1)
            StartScreen.IsPassedThrough = true;
        Game.IsFirstStart = true;
        TutorialBase.SetPersistentProgress(TutorialBase.GetTutorialFlagsForLevelProgress(level));
        var rooms = GameConfig.RoomConfigs ?? [];
        int room = Math.Min(rooms.Count(entry => LastUnlockLevel(entry) is >= 1 and var last && last <= level), rooms.Length - 1);
        Log.Info($"Simulating play until {level}, room {room}");
        Game.CheatCompleteLevels(level);
        for (int i = 0; i <= room; i++)
            InviteHatchlings(rooms[i], level, isPassed: i < room);
        GameProgress.Instance!.SetLastVisitedRoomIndex(room, Game.CurrentRoomId);
        GameProgress.Instance.SetLastLevelIndex(level);
        PopupManager.Instance!.CloseAllPopups();
        Visible = false;
        Game.GoToSplashScreen();
    }

    /// <summary>A new player who has invited everybody of a room. One in which nobody lives has nothing to complete.</summary>
    public void CompleteRoom(int roomIndex)
    {
        var room = GameConfig.GetRoomConfig(Math.Clamp(roomIndex, 0, Game.Rooms.Length - 1));
        if (room == null || LastUnlockLevel(room) is not { } level)
            return;
        HatchServices.ResetProgress(keepUserId: true);
        SimulatePlayUntilLevel(level);
    }

    public void GoToRoom(int index)
    {
        Game.RoomIndex = index;
        Game.GoToIsland(fromLevel: false, fromQuestIsland: false);
        Visible = false;
    }

    /// <summary>What the program was asked for behind "--unlockuntil".</summary>
    public static void UnlockUntil(params string[] args)
    {
        if (args.Length == 0 || !int.TryParse(args[0], CultureInfo.InvariantCulture, out int level))
        {
            Console.WriteLine("expected : unlockuntil <level>");
            return;
        }

        if (GetPanel() is not { } panel)
            return;
        HatchServices.ResetProgress(keepUserId: true);
        panel.SimulatePlayUntilLevel(level);
    }

    private static int? LastUnlockLevel(GameConfig.RoomConfig room) => room.roomHatchlings is [.., var last] ? last.unlockLevel : null;

    private static void InviteHatchlings(GameConfig.RoomConfig room, int level, bool isPassed)
    {
        var inventory = Inventory.Instance!;
        DragLogic.CreateInitialDecorationsAndHatchlings(room);
        foreach (var entry in room.roomHatchlings ?? [])
        {
            if (entry.initiallyInRoom || !isPassed && (entry.unlockLevel >= level || inventory.GetHatchlingItem(entry.hatchling) != null))
                continue;
            inventory.ApplyOperation(new Inventory.OperationAddHatchling(entry.hatchling ?? "", null, isNew: false));
            Game.LastUnlockedHatchling = "";
        }

        inventory.Save();
    }
}
