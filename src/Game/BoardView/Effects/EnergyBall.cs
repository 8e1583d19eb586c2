using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Flies from a matched piece to the gem block that it charges.</summary>
public sealed class EnergyBall : Component
{
    public const float WAIT_BEFORE_MOVE_TIME = 0.2f;
    public const float MOVE_TIME = 0.5f;

    private GemBlockController? m_gemBlock;

    public Picture? m_spriteRenderer;

    /// <summary>One for each colour.</summary>
    public Template[] m_energyParticleEffects = [];

    public Color SpriteRendererColor
    {
        set
        {
            if (m_spriteRenderer != null)
                m_spriteRenderer.Color = value;
        }
    }

    public void SetTargetGemBlock(GemBlockController? gemBlock, Vector3 target, TileObject.Type gemType)
    {
        m_gemBlock = gemBlock;
        bool isMarble = gemBlock?.m_isGemblockMarble ?? TileObject.IsGemblockMarble(gemType);
        PlayEffect(gemType - (isMarble ? TileObject.Type.GemblockMarble1 : TileObject.Type.ColoredLava1));
        StartRoutine(WaitAndMove(target));
    }

    public void SetEnergyParticleEffect(TileObject.Type gemType) => PlayEffect(gemType - TileObject.Type.ColoredLava1);

    private void PlayEffect(int color)
    {
        if ((uint)color >= (uint)m_energyParticleEffects.Length)
            return;
        var effect = m_energyParticleEffects[color].Copy(Object);
        effect.Transform.LocalPosition = Vector3.Zero;
        effect.GetBelow<ParticleEffect>()?.Play();
    }

    private IEnumerator WaitAndMove(Vector3 target)
    {
        yield return Wait.Seconds(WAIT_BEFORE_MOVE_TIME);
        TweenToTarget(target);
    }

    private void TweenToTarget(Vector3 target) => Object.Move(target, MOVE_TIME).SetEase(Ease.InQuart).OnComplete(() =>
    {
        if (m_gemBlock is { IsAlive: true })
            m_gemBlock.SpawnParticlesOnDestroy();
        Object.Remove();
    });
}
