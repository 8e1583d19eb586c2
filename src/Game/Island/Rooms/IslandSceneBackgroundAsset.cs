using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A piece of scenery that pops up on arrival, and trembles when something heavy lands.</summary>
public sealed class IslandSceneBackgroundAsset : Component
{
    private const float PopInSeconds = 1;
    private const float ShakeDelayPerUnit = 0.1f;

    /// <summary>Beside its group, which may follow the window.</summary>
    private Vector3 m_storedPosition;

    private Vector3 m_storedScale;
    private float m_delayBoosterEffect;
    private bool m_shakeEffectUsed;

    public Template? m_effect;

    /// <summary>What it does while it stands there; rests until it has popped up.</summary>
    public Component? m_animation;

    public float m_delay = -1;
    public bool m_useInitEffect;
    public int m_shakeTimes = 10;
    public float m_minMaxShakeAmount = 0.1f;
    public float m_oneShakeLoopDuration = 0.025f;
    public SceneObject? m_effectInstance;

    public void SetDelay(float seconds)
    {
        m_delay = seconds;
        m_useInitEffect = true;
    }

    public void ResetShake(int times, float secondsPerMovement, float amount)
    {
        m_shakeTimes = times;
        m_oneShakeLoopDuration = secondsPerMovement;
        m_minMaxShakeAmount = amount;
        m_shakeEffectUsed = false;
    }

    public void Shake() => Object.Delay(m_delayBoosterEffect, () =>
    {
        if (!m_shakeEffectUsed)
        {
            m_shakeEffectUsed = true;
            MakeEffect();
        }

        var place = Transform.Position;
        place.X += LookRandom.Range(-m_minMaxShakeAmount, m_minMaxShakeAmount);
        place.Y += LookRandom.Range(-m_minMaxShakeAmount, m_minMaxShakeAmount);
        Object.Move(place, m_oneShakeLoopDuration).SetLoops(m_shakeTimes * 2).OnComplete(() => Transform.LocalPosition = m_storedPosition);
    });

    protected override void OnCreate()
    {
        ResetShake(10, 0.025f, 0.1f);
        m_storedPosition = Transform.LocalPosition;
        m_storedScale = Transform.LocalScale;
        m_animation?.Enabled = false;
        m_useInitEffect |= m_delay > -1;
    }

    protected override void OnFirstRun()
    {
        m_delayBoosterEffect += ShakeDelayPerUnit * new Vector2(Transform.Position.X, Transform.Position.Y).Length();
        if (!m_useInitEffect)
        {
            m_animation?.Enabled = true;
            return;
        }

        Transform.LocalScale = Vector3.Zero;
        Object.ScaleTo(m_storedScale, PopInSeconds).SetDelay(m_delay).SetEase(Ease.OutBack).OnComplete(() => m_animation?.Enabled = true);
        if (MakeEffect() is not { } effect)
            return;
        m_effectInstance = effect;
        effect.SetActive(false);
        effect.Delay(m_delay, () => effect.SetActive(true));
    }

    private SceneObject? MakeEffect()
    {
        var made = m_effect?.Copy();
        made?.Transform.Position = Transform.Position;
        return made;
    }
}
