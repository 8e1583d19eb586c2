/*
 * Adds the gifts from a claimed chest to the player's status.
 */
namespace srv;

public class HatchlingDiveClaimChestResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}
