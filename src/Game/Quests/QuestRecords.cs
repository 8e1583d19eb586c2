using Plumora.Board;
using Plumora.Game.Quests;

namespace srv;

public class QuestData
{
    public int typeId;
    public string id = "";
    public long startTime;
    public long endTime;
    public int rewardAmount;
    public QuestObjectiveData[] objectives = [];
    public string hatchlingId = "";
    public QuestState state;
    public int initialIndex;
    public string groupId = "";
    public string roomId = "";
    public string[] giftIds = [];
    public string[] groupGiftIds = [];
    public GachaGiftItem[] partGifts = [];
}

public class QuestObjectiveData
{
    public QuestObjectiveType type;
    public int count;
    public TileObject.Type[] matchables = [];
    public string[] levelNames = [];
    public int progress;
    public long progressTime;
    public long fieldBits;
    public int[] keyLevels = [];
    public SingerSpan[] singerSpans = [];
}

public class QuestSchedule
{
    public int questTypeId;
    public long nextStart;
    public string groupId = "";
    public string roomId = "";
}

public class QuestGroupData
{
    public string id = "";
    public string roomId = "";
    public QuestGroupItem[] items = [];
}

public class QuestGroupItem
{
    public string questId = "";
    public int typeId;
    public long startTime;
    public long endTime;
    public QuestState state;
    public bool hasGroupReward;
    public bool isChallenge;
    public GachaGiftItem[] groupGiftItems = [];
    public bool hasDecoInGroupGifts;
    public string rewardOutfitId = "";
}

public class SingerSpan
{
    public long startTime;
    public long endTime;
}

public class OpponentSingerSpan : SingerSpan
{
    public string facebookId = "";
}

public class KaraokeQuestExtraInfo
{
    public float gemsPerMinute;
    public OpponentSingerSpan[] opponentSingerSpans = [];
}
