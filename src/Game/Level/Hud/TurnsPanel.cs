using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>The moves left.</summary>
public sealed class TurnsPanel : Component
{
    public const float ExtraTurnToBoosterAnimFlyingDuration = 0.6f;
    public const float TurnsToHeroesDelay = 0.3f;

    public SceneObject? m_extraMovesFlyTarget;

    public void AddMoves(int amount) => throw new NotImplementedException();

    /// <summary>Counts the moves left down and hands them to <see cref="LevelManager.ConvertTurnsIntoHeroes"/> on the way.</summary>
    public IEnumerator CoConvertTurnsToCoins() => throw new NotImplementedException();

    /// <summary>The same at once, unless it has been done.</summary>
    public void FastForwardExtraTurnsToHeroes() => throw new NotImplementedException();
}
