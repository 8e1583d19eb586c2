using Plumora.Game.BoardView;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

public sealed partial class LevelReplayController
{
    /// <summary>One attempt at a level, as its log tells it.</summary>
    public sealed class LevelReplayData
    {
        public string name = "";
        public string hash = "";

        /// <summary>-1 while there is nothing to play.</summary>
        public int seed = -1;

        /// <summary>Pyrra and Vexel, Thudra, all three.</summary>
        public bool[] PreBoostersActivated = new bool[3];

        /// <summary>Pyrra, Vexel, Thudra.</summary>
        public bool[] StreakBirds = new bool[3];

        public PlayerInputEvent[] Moves = [];
        public LevelBoundInventoryItem? giftItem;
        public LevelConditions Conditions = new();

        /// <summary>False while the text broke off before its end.</summary>
        public bool IsWhole;
    }
}
