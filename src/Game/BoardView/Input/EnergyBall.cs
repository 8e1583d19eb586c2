using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Flies from a matched piece to the gem block that it charges.</summary>
public sealed class EnergyBall : Component
{
    public const float WAIT_BEFORE_MOVE_TIME = 0.2f;
    public const float MOVE_TIME = 0.5f;

    public Picture? m_spriteRenderer;
    public Template[] m_energyParticleEffects = [];

    public void SetTargetGemBlock(GemBlockController? gemBlock, Vector3 target, TileObject.Type gemType) => throw new NotImplementedException();
}
