namespace srv;

public class TreasureHuntClaimChestResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class HatchlingDiveClaimChestResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class BattlePassMilestoneClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class MicroMissionClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class SB_MilestoneClaimResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class SB_TeamLogClaimGiftResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class BuyRaidShopItemResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class ClaimLeaderboardResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
}

public class GachaTokenConsumeResponse : PlayerStatusResponse
{
    public string giftId = "";
    public GachaGiftItem[] giftItems = [];
}

public class FacebookConnectedResponse : PlayerStatusResponse
{
    public GachaGiftItem? giftItem;
}

public class FacebookDisconnectedResponse : PlayerStatusResponse
{
    public GachaGiftItem? giftItem;
}

public class QuestCompleteResponse : PlayerStatusResponse
{
    public string completedQuestId = "";
    public GachaGiftItem[] giftItems = [];
    public GachaGiftItem[] unusedPartsGiftItems = [];
    public GachaGiftItem[] groupGiftItems = [];
}

public class QuestPartCompleteResponse : PlayerStatusResponse
{
    public string questId = "";
    public GachaGiftItem[] giftItems = [];
}

public class ClaimLeagueResponse : PlayerStatusResponse
{
    public GachaGiftItem[] giftItems = [];
    public int prevLeague;
    public int rank;
}

public class BingoOpenSlotResponse : PlayerStatusResponse
{
    public int bingoSlotIndex;
}
