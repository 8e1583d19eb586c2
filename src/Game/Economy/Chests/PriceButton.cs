using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>A button that says what it costs, and in what.</summary>
public static class PriceButton
{
    public static (Button Button, ItemWithLabelAndIcon Price) AddPriceButton(this SceneObject parent, string name, Action clicked, string color, float width)
    {
        var button = parent.AddButton(name, "ui/button_" + color, clicked).Sized(width, 148);
        var face = button.Content!.Object;
        var price = face.AddRow("Price", 6).Fill(20, 30, 20, 14).Object;
        var shown = price.Add(new ItemWithLabelAndIcon
        {
            m_icon = price.AddPicture("Coin").Sized(92, 92),
            m_label = price.AddLabel("Text", "", 62).Outlined(color == "green" ? Color.FromHex("3C7A24") : Color.FromHex("A8560E"), 6),
        });
        shown.m_label.Wrap = false;
        shown.m_label.Object.Add(new FitToText { Label = shown.m_label });
        return (button, shown);
    }
}
