using System.Collections;
using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingFlows
{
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
        string? newcomer = FindNeverDressed(game.RoomIndex);
        if (newcomer != null || IsLetterDue(game))
            m_invitation = StartRoutine(CoGoOnWithInvitation(newcomer));
    }

    /// <summary>Whoever has chosen once owns what was chosen, even if the hatchling doesn't wear it any more.</summary>
    private static string? FindNeverDressed(int room) => GameConfig.GetRoomConfig(room) is not { } config ? null
        : Inventory.Instance!.GetHatchlingItemsInRoom(config).FirstOrDefault(static item => string.IsNullOrEmpty(item.outfitId)
            && IslandData.Instance!.GetHatchlingInfo(item.stringId) is { outfits.Count: > 0 } hatchling
            && hatchling.outfits.TrueForAll(static outfit => Inventory.Instance!.GetOutfitItem(outfit.outfitId) == null))?.stringId;

    /// <summary>This room is complete, and nobody has ever been in the next one.</summary>
    private static bool IsLetterDue(GameManager game)
    {
        int next = game.CalculateLastUnlockedRoomIndexFromInventory();
        return next == game.RoomIndex + 1 && HasSomebodyToInvite(next) && !GameProgress.Instance!.HasRoomIntroBegun(next)
            && !Inventory.Instance!.GetHatchlingItemsInRoom(GameConfig.GetRoomConfig(next)!).Any();
    }

    private IEnumerator CoGoOnWithInvitation(string? newcomer)
    {
        while (Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening || Popups.Transition.IsActive)
            yield return null;
        if (newcomer != null)
            yield return ChooseFirstOutfit(newcomer);
        if (IsLetterDue(GameManager.Instance!))
            yield return InviteArea();
    }
}
