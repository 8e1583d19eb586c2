using Plumora.Board;

namespace Plumora.Game.BoardView;

/// <summary>What the controllers on the same object do for the view. A slot that starts as none has to be tested.</summary>
public sealed partial class TileObjectView
{
    public Action? OnAppear;
    public Action OnAppearCompleted = static () => { };
    public Action<TileObjectView?, Action>? OnEnemyAttack;
    public Action OnEnemyHide = static () => { };
    public Action OnEnemyCancelHiding = static () => { };

    /// <summary>Told with the armour left.</summary>
    public Action<int> OnEnemyDamaged = static _ => { };

    /// <summary>Told with the present, the full and the angry state's hit points.</summary>
    public Action<int, int, int> OnBossDamaged = static (_, _, _) => { };

    /// <summary>Told with what to call when the board may go on, and when all is over.</summary>
    public Action<Action?, Action?> OnDrown = static (_, _) => { };
    public Action<TileObjectView?, GridViewEventInfo> OnDamage = static (_, _) => { };
    public Action OnStunned = static () => { };
    public Action OnIceDamaged = static () => { };
    public Action OnIceDestroyed = static () => { };
    public Action OnChangedZ = static () => { };
    public Func<bool> IsStunned = static () => false;
    public Action OnStartIdle = static () => { };

    /// <summary>Told with 1 for a partner on the right, 4 for one on the left.</summary>
    public Action<int> OnReactToInteraction = static _ => { };

    /// <summary>Told with the seconds and the first and last cell.</summary>
    public Action<float, IntVec2, IntVec2>? OnMove;
    public Func<IntVec2, IntVec2, float> GetMoveStartTime = static (_, _) => 0;
    public Func<IntVec2, IntVec2, float> GetMoveStopTime = static (_, _) => 1;
    public Action<int, int> OnZChanged = static (_, _) => { };
    public Action OnLaunch = static () => { };

    /// <summary>Told where a flying bird goes on from here.</summary>
    public Action<IntVec2> OnFlightTurned = static _ => { };
    public Action<Action?, Action?>? OnDisappear;
    public Action? OnHeroDeath;
    public Action OnCheer = static () => { };
    public Action OnStartHint = static () => { };
    public Action OnStopHint = static () => { };

    /// <summary>Told whether the hero is held, where it aims, and whether it was launched.</summary>
    public Action<bool, IntVec2, bool>? OnHold;
    public Action? OnHover;
    public Action<TileObject.Type> OnTileHighlighted = static _ => { };
    public Action OnTileUnhighlighted = static () => { };
    public Action OnEndOfTurn = static () => { };
    public Action OnStartActivities = static () => { };
    public Action OnStopActivities = static () => { };
    public Action OnAnticipationFinished = static () => { };
    public Action OnContactFinished = static () => { };
    public Action OnSettleFinished = static () => { };
    public Action OnStartFallingDown = static () => { };
    public Action OnStopFallingDown = static () => { };
    public Action<Action?> OnStartCharacterFallingAnticipation = static onCompleted => onCompleted?.Invoke();
}
