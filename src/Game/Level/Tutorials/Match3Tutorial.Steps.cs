using Plumora.Board;

namespace Plumora.Game.Level;

public partial class Match3Tutorial
{
    /// <summary>The parts around the board that a step can circle.</summary>
    public enum ScreenElement
    {
        None = 0,
        TurnsPanel = 1,
        Hatchling = 2,
        TaskPanel = 3,
        BombBoosterButton = 4,
        HammerBoosterButton = 5,
        ColorRemoverBoosterButton = 6,
    }

    /// <summary>What the board shows and allows during a turn. Cells are column and row, from the lower left.</summary>
    public sealed class TurnData
    {
        /// <summary>Where a bird may be aimed, as <see cref="DirFlags"/>; 0 leaves it as it was.</summary>
        public int heroAllowedDirectionMask;

        public IntVec2[] highlightedTiles = [];

        /// <summary>The only cells that can be touched. The finger goes from the first to the second.</summary>
        public IntVec2[]? forcedMoves;

        public string? m_overlayText;

        public bool HasForcedMoves => forcedMoves is { Length: > 0 };

        public bool IsMoveAllowed(IntVec2 cell) => !HasForcedMoves || forcedMoves!.Contains(cell);
    }

    public sealed class TutorialState
    {
        public Action? onEnter;
        public Action? onExit;

        public List<TutorialTransition> transitions { get; } = [];

        /// <summary>Answers the new state, which the next advance leads to.</summary>
        public TutorialState AddState(Action? enter = null, Action? exit = null) => AddTransition(new TutorialState { onEnter = enter, onExit = exit });

        public TutorialState AddTransition(TutorialState target)
        {
            transitions.Add(new TutorialTransition(target, null));
            return target;
        }
    }

    /// <summary>With a condition, it is taken as soon as that holds; without one, when the lesson advances.</summary>
    public sealed record TutorialTransition(TutorialState to, Func<bool>? condition);
}
