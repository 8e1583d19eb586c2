using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A button that says what one gets, and beside it what it costs.</summary>
internal static class PriceButton
{
    private const float Height = 164;

    /// <summary>Answers what it costs: a number with a picture, which the caller fills.</summary>
    public static (Button Button, Label Gain, ItemWithLabelAndIcon Price) AddPriceButton(
        this SceneObject parent, string name, string textId, Action clicked, string color = "green", float width = 640)
    {
        var button = parent.AddTextButton(name, textId, clicked, color, width).Sized(width, Height);
        // Such popups open by themselves, perhaps just as somebody presses the key for the next level, or swipes once more.
        button.IsMain = false;
        button.IgnoresSwipes = true;
        var face = button.Content!.Object;
        var gain = face.Find("Text")!.Get<Label>()!.Fill(44, 42, width * 0.44f, 24);
        var price = face.AddPicture("Price", "ui/counter").Anchor(1, 0.5f).Sized(width * 0.36f, 92).At(-width * 0.18f - 34, 9).Object;
        var item = price.Add<ItemWithLabelAndIcon>();
        item.m_icon = price.AddPicture("Icon", "icons/gem").Anchor(0, 0.5f).Sized(88, 88).At(38, 2);
        item.m_label = price.AddLabel("Number", "", 54, Kit.Cream).Fill(76, 8, 16, 6).Outlined(Kit.Brown, 6);
        item.m_label.BestFit = true;
        item.m_label.Wrap = false;
        return (button, gain, item);
    }
}
