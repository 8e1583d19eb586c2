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

        /// <summary>The colours that lie on every board of ten levels each. One that may be chosen stands as a random piece in its mission.</summary>
        public TileObject.Type[][]? colors;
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
