using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingFlows
{
    private const float LongestStory = 20;

    /// <summary>Somebody moves in, from the way to the room until the last gift is handed over.</summary>
    public bool IsInviting => m_invitation is { IsRunning: true };

    /// <summary>
    /// Whoever closed the game while somebody moved in finds the rest at the next arrival in that room: the newcomer's first outfit, which is a
    /// present, and the letter to the next room.
    /// </summary>
    public void GoOnWithInvitation()
    {
        if (IsInviting || FirstScreen.IsOnlyLook || GameManager.Instance is not { CurrentRoomData.IsSeasonal: false } game)
            return;
        if (FindNeverDressed(game.RoomIndex) != null || IsLetterDue(game))
            m_invitation = StartRoutine(CoGoOnWithInvitation(game.RoomIndex));
    }

    private static bool IsScreenTaken => Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening || Popups.Transition.IsActive;

    /// <summary>Whoever has chosen once owns what was chosen, even if the hatchling doesn't wear it any more.</summary>
    private static string? FindNeverDressed(int room) => GameConfig.GetRoomConfig(room) is not { } config ? null
        : Inventory.Instance!.GetHatchlingItemsInRoom(config).FirstOrDefault(static item => string.IsNullOrEmpty(item.outfitId)
            && IslandData.Instance!.GetHatchlingInfo(item.stringId) is { outfits.Count: > 0 } hatchling
            && !HasOutfit(hatchling))?.stringId;

    private static bool HasOutfit(HatchlingInfo hatchling) =>
        hatchling.outfits.Exists(static outfit => Inventory.Instance!.GetOutfitItem(outfit.outfitId) != null);

    /// <summary>This room is complete, and nobody has ever been in the next one.</summary>
    private static bool IsLetterDue(GameManager game)
    {
        int next = game.CalculateLastUnlockedRoomIndexFromInventory();
        return next == game.RoomIndex + 1 && HasSomebodyToInvite(next) && !GameProgress.Instance!.HasRoomIntroBegun(next)
            && !Inventory.Instance!.GetHatchlingItemsInRoom(GameConfig.GetRoomConfig(next)!).Any();
    }

    /// <summary>First the room's story is told to its end: interrupted, it would never be heard.</summary>
    private IEnumerator CoGoOnWithInvitation(int room)
    {
        for (float waited = 0; IsScreenTaken || SimManager.Instance is { IsAnybodyTellingOfRoom: true } && waited < LongestStory; waited += World.Time.Delta)
        {
            yield return null;
            // Whoever walks on meanwhile finds the rest at the next visit.
            if (GameManager.Instance!.RoomIndex != room)
                yield break;
        }

        if (FindNeverDressed(room) is { } newcomer)
            yield return ChooseFirstOutfit(newcomer);
        if (IsLetterDue(GameManager.Instance!))
            yield return InviteArea();
    }
}
