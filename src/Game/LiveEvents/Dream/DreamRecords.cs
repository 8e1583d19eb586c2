using Plumora.Game.Player;

namespace srv;

public class DreamSession
{
    public string id = "";
    public int outcome;
    public DreamOutcome[] outcomes = [];
    public List<GachaGiftItem> rewards = [];
    public int adsTotal;
    public int adsWatched;
}

public class DreamFloor
{
    public QuestConfig.TowerFloorType floorType;
    public int choiceCount;
}

public class DreamOutcome
{
    public int outcomeId;
    public int floor;
    public int costContinue;
    public GachaGiftItem? mainReward;
    public GachaGiftItem[] otherOptions = [];
}
