using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Invites the player to keep the progress with an account, now and then.</summary>
public sealed partial class PopupPromoteFB : PopupBase
{
    private const int FirstRoomWithInvitation = 2;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPromoteFB>(popup =>
    {
        var made = popup.DressQuestion("TID_PROMOTE_TITLE", "services/linked", "TID_PROMOTE_TEXT");
        made.AddPerchedBird("glint", -384, "CHEER_1");
        made.AddPerchedBird("thudra", 384, "CHEER_2");
        var button = made.AddIconButton("Connect", "services/people", "TID_CONNECT_BUTTON", static () => { }, "green");
        button.Object.Add(new FBConnectButton { Button = button });
        made.AddSmallButton("Later", "TID_RATING_LATER", popup.OnBackButtonPress);
    });

    /// <summary>Whoever connects leaves every popup behind, and with them the way on in a level.</summary>
    private static bool CanPromote =>
        Hatch.Services is { HasSavedFBorAppleAccessToken: false, AC_IsLogin3rdPartyEnabled: true } && Hatch.IsOnline
        && GameManager.Instance is not { IsInGame: true };

    /// <summary>When the island's room is entered.</summary>
    public static bool ShouldOpenOnRoomEnter(bool wasInGamePurchase)
    {
        var game = GameManager.Instance!;
        if (!CanPromote || PopupManager.Instance is { IsAnyPopupOpen: true })
            return false;
        if (game.HasCameFromStartScreen)
            return IsDue(GameConfig.PromoFBOnStartCooldownSec);
        if (IslandMenus.Instance is { IsRoomFirstStart: true } && game.RoomIndex == game.CalculateLastUnlockedRoomIndexFromLevel(-1))
            return game.RoomIndex >= FirstRoomWithInvitation && Note();
        return wasInGamePurchase && IsDue(GameConfig.PromoFBOnPurchaseCooldownSec);
    }

    /// <summary>When the shop is visited.</summary>
    public static bool ShouldOpenOnPurchase() => CanPromote && IsDue(GameConfig.PromoFBOnPurchaseCooldownSec);

    private static bool IsDue(long cooldownSeconds) =>
        (World.Current.Time.UtcNow - GameProgress.Instance!.GetLastPromoFBShowTime()).TotalSeconds > cooldownSeconds && Note();

    private static bool Note()
    {
        GameProgress.Instance!.UpdateLastPromoFBShowTime();
        return true;
    }
}
