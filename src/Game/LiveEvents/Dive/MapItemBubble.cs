/*
 * Draws the bubble around an unplayed level and bursts it when the level is won. MapItem makes it
 * from the template, sets its size through SetBubbleState and calls PopBubble once the win is
 * shown.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Holds a level that is still to be played; the next one's is larger.</summary>
public sealed class MapItemBubble : Component
{
    private const float Size = 176;
    private const float CurrentScale = 1.2f;
    private const float GrowSeconds = 0.2f;
    private const float SecondsUntilGone = 1.2f;

    private SceneObject m_bubble = null!;
    private Animator m_animator = null!;

    public static Template Template { get; } = new("Bubble", static made =>
    {
        made.Sized(Size, Size);
        var shown = made.Add<MapItemBubble>();
        shown.m_bubble = made.AddBox("Film").Fill();
        shown.m_bubble.AddPicture("Picture", "dive/bubble").Fill().Breathing(0.025f, 1.7f);
        shown.m_animator = made.Add<Animator>().Load("diveBubble");
    }, isRect: true);

    public void SetBubbleState(bool isCurrent)
    {
        // Becoming the current level is shown as growth, while the ordinary size is set at once.
        if (isCurrent)
            Object.ScaleTo(new Vector3(CurrentScale, CurrentScale, 1), GrowSeconds).SetEase(Ease.InOutCubic);
        else
            Transform.SetScale(1);
    }

    public void PopBubble()
    {
        m_animator.SetTrigger("Pop");
        // The effect hangs on the parent, so it isn't switched off together with the bubble.
        ParticleEffect.Spawn("dive_pop", Transform.Position, Object.Parent);
        AudioWrapper.Instance.PostEvent("diver_pop");
        // Hiding it at once would cut off the pop animation.
        Object.Delay(SecondsUntilGone, () => Object.SetActive(false));
    }
}
