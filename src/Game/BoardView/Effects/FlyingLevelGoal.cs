using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The icon of a goal on its way to the strip above the board.</summary>
public sealed class FlyingLevelGoal : Component
{
    public Template? m_levelGoalEffect;
    public float m_scaleAtBegin = 0.5f;

    /// <summary>Flies there, calls back, leaves its effect and goes.</summary>
    public void SetTarget(SceneObject target, Action? onComplete)
    {
        float seconds = TileObjectDisposeAction.TweenToTarget(Object, target, () =>
        {
            onComplete?.Invoke();
            if (m_levelGoalEffect.CopyAt(Transform.Position) is { } effect)
                Lift(effect);
            Object.Remove();
        });
        Transform.SetScale(m_scaleAtBegin);
        Object.ScaleTo(1, seconds).SetEase(Ease.InBack);
    }

    /// <summary>Brings what flies to the strip in front of it, which it would else slip behind.</summary>
    public static void Lift(SceneObject flying)
    {
        var layer = flying.GetOrAdd<DrawLayer>();
        layer.Layer = "Interface";
        layer.Order = 10;
    }
}
