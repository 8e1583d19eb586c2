/*
 * Carries the gifts for finishing a quest or one part of it; the lists start empty, not null.
 */
namespace srv;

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
