using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Island;

/// <summary>The island's own steps.</summary>
public sealed partial class PopupScheduler
{
    private const int OldestVersionWithCrafting = -3;
    private const int CraftingVersion = 3;
    private const float SecondsBetweenLooks = 0.25f;
    private const float LongestIntro = 20;

    /// <summary>Players from before outfits could be made get something for their old ones.</summary>
    [ArrivalStep(10)]
    public IEnumerator CollectionRevamp()
    {
        if (GameProgress.Instance!.PlayerVersion >= OldestVersionWithCrafting || GameClient.Instance is not { } client)
        {
            yield return false;
            yield break;
        }

        GachaTokenConsumeResponse? answer = null;
        bool isAnswered = false;
        client.MigratePlayer(CraftingVersion, (error, response) =>
        {
            isAnswered = true;
            answer = error == GameRequestError.NoError ? response : null;
        });
        while (!isAnswered)
            yield return null;
        if (answer is not { giftItems.Length: > 0 } || Popups.GetPopup<PopupCraftingInfo>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        popup.Open(answer);
        yield return popup.UntilClosed();
        yield return true;
    }

    /// <summary>
    /// Somebody who lives here tells about a room that is new to the player. Never counts as shown. At later visits an unheard story comes last, or
    /// it would keep all else from whoever always plays on at once.
    /// </summary>
    [ArrivalStep(20)]
    public IEnumerator RoomIntro()
    {
        var game = GameManager.Instance!;
        var progress = GameProgress.Instance!;
        int room = game.RoomIndex;
        if (IslandMenus.Instance is { IsRoomFirstStart: true } && !game.CurrentRoomData.IsSeasonal && progress.NeedShowRoomIntro(room))
        {
            for (float waited = 0; !progress.IsRoomIntroFinished(room); waited += IsAnyPopupBusy ? 0 : SecondsBetweenLooks)
            {
                if (SimManager.Instance is { IsAnybodyTellingOfRoom: true } && waited < LongestIntro)
                    yield return Wait.Seconds(SecondsBetweenLooks);
                else
                    progress.SetRoomIntroFinished(room);
            }
        }

        yield return false;
    }

    [ArrivalStep(40, IsBreak = true)]
    public IEnumerator InviteHatchlingBreak()
    {
        string hatchling = GameManager.Instance!.LastUnlockedHatchling;
        yield return hatchling.Length > 0 && IslandMenus.Instance is { } menus && menus.NotifyNewHatchlingAvailable(hatchling);
    }

    [ArrivalStep(200, IsBreak = true)]
    public IEnumerator PreRegRewardBreak() => Answer(IslandMenus.ShowPreRegReward(checkOtherPopups: true));

    [ArrivalStep(210, IsBreak = true)]
    public IEnumerator PromoRewardBreak() => Answer(IslandMenus.ShowPromoReward(checkOtherPopups: true));

    [ArrivalStep(430, RestHours = 24)]
    public IEnumerator NewsFeed()
    {
        var game = GameManager.Instance!;
        var progress = GameProgress.Instance!;
        if (IsAnyPopupBusy || !progress.HasNewsfeedAutoOpensLeft() || !game.HasCameFromLevel && !game.HasCameFromStartScreen
            || Popups.GetPopup<PopupSettings>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        progress.IncrementNewsfeedAutoOpens();
        popup.ForceNewsfeed = true;
        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }

    [ArrivalStep(440, RestHours = 24)]
    public IEnumerator FBPromo()
    {
        bool isBusy = IsAnyPopupBusy;
        if (!PopupPromoteFB.ShouldOpenOnRoomEnter(GameManager.Instance!.WasInGamePurchase) || isBusy
            || Popups.GetPopup<PopupPromoteFB>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        popup.Open();
        yield return popup.UntilClosed();
        yield return true;
    }
}
