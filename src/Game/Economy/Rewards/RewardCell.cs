using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>
/// The place of one reward in the grid. What lies beyond the grid's window fades, but a reward that only flies in from there is seen
/// all the way.
/// </summary>
public sealed class RewardCell : Component
{
    private const float FadeLength = 130;

    private readonly OpacityGroup m_opacity = new() { BlocksPointer = false };

    public ScrollView Window { get; set; } = null!;

    /// <summary>Its reward has come to rest in it.</summary>
    public bool IsSettled { get; set; }

    protected override void OnCreate() => Object.Add(m_opacity);

    protected override void LateTick()
    {
        if (!IsSettled)
            return;
        var middle = Window.Rect.FromWorld(Transform.Position);
        float beyond = Math.Max(middle.Y - Window.Rect.Max.Y, Window.Rect.Min.Y - middle.Y);
        m_opacity.Opacity = Math.Clamp(-beyond / FadeLength, 0, 1);
    }
}
