using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The icon of a goal on its way to the strip above the board.</summary>
public sealed class FlyingLevelGoal : Component
{
    public Template? m_levelGoalEffect;
    public float m_scaleAtBegin = 0.5f;

    /// <summary>Flies there, calls back, leaves its effect and goes. Those of one match follow each other like pearls.</summary>
    public void SetTarget(SceneObject target, Action? onComplete)
    {
        Lift(Object);
        Transform.SetScale(m_scaleAtBegin);
        float wait = World.Slot<Departures>().TakeTurn(World.Time.Time);
        if (wait > 0)
            Object.Delay(wait, () => Fly(target, onComplete));
        else
            Fly(target, onComplete);
    }

    private void Fly(SceneObject target, Action? onComplete)
    {
        float seconds = TileObjectDisposeAction.TweenToTarget(Object, target, () =>
        {
            onComplete?.Invoke();
            if (m_levelGoalEffect.CopyAt(Transform.Position) is { } effect)
                Lift(effect);
            Object.Remove();
        });
        Object.ScaleTo(1, seconds).SetEase(Ease.InBack);
    }

    /// <summary>Brings what flies to the strip in front of it, which it would else slip behind.</summary>
    public static void Lift(SceneObject flying)
    {
        var layer = flying.GetOrAdd<DrawLayer>();
        layer.Layer = "Interface";
        layer.Order = 10;
    }

    private sealed class Departures
    {
        private const float Interval = 0.06f;
        private const float LongestWait = 0.3f;

        private float m_next;

        public float TakeTurn(float now)
        {
            float wait = Math.Clamp(m_next - now, 0, LongestWait);
            m_next = now + wait + Interval;
            return wait;
        }
    }
}
