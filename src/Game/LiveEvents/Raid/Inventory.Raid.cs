using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateRaidProgress : OperationBase
    {
        public int levelIndex;
        public bool isRepeatRoad;

        public OperationUpdateRaidProgress()
        {
        }

        public OperationUpdateRaidProgress(int levelIndex, bool isRepeatRoad)
        {
            action = "UpdateRaidProgress";
            this.levelIndex = levelIndex;
            this.isRepeatRoad = isRepeatRoad;
        }

        protected override bool Run(PlayerRecords player, bool show)
        {
            if (player.Events.Logic<RaidLogic>() is not { } logic)
                return false;
            if (isRepeatRoad)
                logic.SetBonusLevelIndex(levelIndex);
            else
                logic.SetLevelIndex(levelIndex);
            return true;
        }
    }

    public class OperationUpdateRaidToken : OperationBase
    {
        public int tokenAmount;

        public OperationUpdateRaidToken()
        {
        }

        public OperationUpdateRaidToken(int tokenAmount)
        {
            action = "UpdateRaidToken";
            this.tokenAmount = tokenAmount;
        }

        /// <summary>Those that come after the raid's end wait at the server for the next one.</summary>
        protected override bool Run(PlayerRecords player, bool show)
        {
            player.Events.Logic<RaidLogic>()?.AddRaidToken(tokenAmount);
            return true;
        }
    }
}
