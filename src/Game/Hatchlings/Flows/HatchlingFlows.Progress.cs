using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingFlows
{
    private const float LongestStory = 20;

    private bool m_isNewcomerTapped;

    /// <summary>Somebody moves in, from the way to the room until the last gift is handed over.</summary>
    public bool IsInviting => m_invitation is { IsRunning: true };

    /// <summary>A newcomer has the island to itself until it is dressed.</summary>
    public static bool IsSomebodyMovingIn => TutorialBase.IsHatchlingTutorialInProgress || Instance is { IsInviting: true };

    /// <summary>
    /// Whoever closed the game while somebody moved in finds the rest at the next arrival in that room: the newcomer's first outfit, which is a
    /// present, and the letter to the next room.
    /// </summary>
    public void GoOnWithInvitation()
    {
        if (IsInviting || FirstScreen.IsOnlyLook || GameManager.Instance is not { CurrentRoomData.IsSeasonal: false } game)
            return;
        if (FindNeverDressed(game.RoomIndex) != null || IsLetterDue(game.RoomIndex))
            m_invitation = StartRoutine(CoGoOnWithInvitation(game.RoomIndex));
    }

    private static bool IsScreenTaken => Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening || Popups.Transition.IsActive;

    private static bool IsStoryFirst => IslandMenus.Instance is { IsRoomFirstStart: true } && SimManager.Instance is { IsAnybodyTellingOfRoom: true };

    /// <summary>Its first outfit is a present, whichever way leads to it. Those of a season get none.</summary>
    public static bool IsNeverDressed(string hatchlingId) =>
        Inventory.Instance?.GetHatchlingItem(hatchlingId) is { outfitId: null or "" } && !HasOutfit(hatchlingId)
        && IslandData.Instance?.GetHatchlingInfo(hatchlingId) is { outfits.Count: > 0 } && !RoomData.IsSeasonalRoomId(GameConfig.FindRoomIdForHatchling(hatchlingId));

    /// <summary>Whoever has chosen once owns what was chosen, even if the hatchling doesn't wear it any more.</summary>
    private static bool HasOutfit(string hatchlingId) => IslandData.Instance?.GetHatchlingInfo(hatchlingId) is { } hatchling
        && hatchling.outfits.Exists(static outfit => Inventory.Instance!.GetOutfitItem(outfit.outfitId) != null);

    private static string? FindNeverDressed(int room) => GameConfig.GetRoomConfig(room) is not { } config ? null
        : Inventory.Instance!.GetHatchlingItemsInRoom(config).FirstOrDefault(static item => IsNeverDressed(item.stringId!))?.stringId;

    /// <summary>This room is complete, and nobody has ever been in the next one.</summary>
    public static bool IsLetterDue(int room)
    {
        int next = GameManager.Instance!.CalculateLastUnlockedRoomIndexFromInventory();
        return next == room + 1 && HasSomebodyToInvite(next) && !GameProgress.Instance!.HasRoomIntroBegun(next)
            && !Inventory.Instance!.GetHatchlingItemsInRoom(GameConfig.GetRoomConfig(next)!).Any();
    }

    /// <summary>At the first visit the room's story is told to its end before that, unless the player taps whoever waits for an outfit.</summary>
    private IEnumerator CoGoOnWithInvitation(int room)
    {
        m_isNewcomerTapped = false;
        for (float waited = 0; IsScreenTaken || IsStoryFirst && !m_isNewcomerTapped && waited < LongestStory;)
        {
            waited += IsScreenTaken ? 0 : World.Time.Delta;
            yield return null;
            // Whoever walks on meanwhile finds the rest at the next visit.
            if (GameManager.Instance!.RoomIndex != room)
                yield break;
        }

        if (FindNeverDressed(room) is { } newcomer)
            yield return ChooseFirstOutfit(newcomer);
        if (IsLetterDue(GameManager.Instance!.RoomIndex))
            yield return InviteArea();
    }
}
