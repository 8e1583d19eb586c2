using Plumora.Board;
using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public sealed partial class MiniEventConfig
    {
        public MicroMissionConfig[]? microMissionConfigs;
    }

    public sealed partial class MicroMissionConfig
    {
        public string? id;
        public MicroMission[]? missionList;

        /// <summary>Of these one takes the place of a random colour, if the player's next levels have enough of it.</summary>
        public MicroMission[]? things;
        public bool isSocial;
        public SocialMissionType socialMissionType;
        public int socialLevelCompletionValue, socialExtremeNightmareLevelCompletionValue;
    }

    public sealed class MicroMission
    {
        public TileObject.Type target;
        public MicroMissionSpecialTarget specialTarget;
        public int value, duration;
        public GiftConfig.GiftBucketReward[]? rewards;
    }
}
