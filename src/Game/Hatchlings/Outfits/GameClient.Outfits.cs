using Plumora.Game.Framework;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void CraftOutfit(string outfitId, Action<GameRequestError, GachaTokenConsumeResponse?> handler) => SendNow(new RequestCraftOutfit(outfitId), WithStatus(handler));

    public void LevelUpOutfit(string outfitId, Action<GameRequestError, GachaTokenConsumeResponse?> handler) => SendNow(new RequestLevelUpOutfit(outfitId), WithStatus(handler));

    public void ClaimAllOutfitReward(string hatchlingId, Action<GameRequestError, GachaTokenConsumeResponse?> handler)
    {
        var answered = WithStatus(handler);
        SendNow(new RequestClaimAllOutfitsReward(hatchlingId), (error, response) =>
        {
            // No status says so, and the hatchling would be asked again.
            if (error == GameRequestError.NoError && Inventory.Instance?.GetHatchlingItem(hatchlingId) is { } hatchling)
            {
                hatchling.allOutfitsReward = true;
                Inventory.Instance.SetDirty();
            }

            answered(error, response);
        });
    }

    public void MigratePlayer(int version, Action<GameRequestError, GachaTokenConsumeResponse?> handler) => SendNow(new RequestMigratePlayer(version), WithStatus(handler));
}

internal sealed class RequestCraftOutfit(string id) : PayloadRequest<GachaTokenConsumeResponse>("/outfits/craft?outfitId=" + Uri.EscapeDataString(id), "RequestCraftOutfit");

internal sealed class RequestLevelUpOutfit(string id) : PayloadRequest<GachaTokenConsumeResponse>("/outfits/levelup?outfitId=" + Uri.EscapeDataString(id), "RequestLevelUpOutfit");

internal sealed class RequestClaimAllOutfitsReward(string id)
    : PayloadRequest<GachaTokenConsumeResponse>("/outfits/collection/reward?hatchlingId=" + Uri.EscapeDataString(id), "RequestClaimAllOutfitsReward")
{
    private const string AlreadyClaimed = "Full collection reward already claimed for hatchling";

    public override void HandleRequestComplete(string answer)
    {
        base.HandleRequestComplete(answer);
        if (Response?.errorMsg.Trim() != AlreadyClaimed || PopupManager.Instance?.GetPopup<PopupWait>() is not { IsClosed: false } wait)
            return;
        wait.Close();
        PopupManager.Instance.GetPopup<PopupGenericError>()?.Open("TID_GACHA_ERROR_DESCRIPTION_2", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
    }
}

internal sealed class RequestMigratePlayer(int version) : PayloadRequest<GachaTokenConsumeResponse>("/outfits/migrate", "MigratePlayer", version);
