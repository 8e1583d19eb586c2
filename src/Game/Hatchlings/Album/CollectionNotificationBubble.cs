/*
 * Builds a text bubble with a separate tail from a template. The template's callback makes the
 * parts and stores the tail and label in the component, so both Tail and Text depend on it having
 * run.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>A word in a bubble whose tail points at what it is about.</summary>
public sealed class CollectionNotificationBubble : Component
{
    private Label m_text = null!;

    public static Template Template { get; } = new("CollectionNotificationBubble", static made =>
    {
        made.Sized(420, 170);
        var bubble = made.Add<CollectionNotificationBubble>();
        made.AddPicture("Bubble", "ui/bubble").Fill();
        bubble.Tail = made.AddPicture("Tail", "ui/bubble_point").Anchor(0.5f, 0).Pivot(0.5f, 1).At(0, 16).Rect;
        bubble.m_text = made.AddLabel("Text", "", 50, Kit.Brown).Fill(36, 44, 36, 36);
        bubble.m_text.BestFit = true;
    }, isRect: true);

    /// <summary>
    /// Hides the inherited member, so callers get the rectangle for placing the bubble.
    /// </summary>
    public new UIRect Transform => Rect;

    public UIRect Tail { get; private set; } = null!;

    public string Text
    {
        get => m_text.Text;
        set => m_text.Text = value;
    }
}
