using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A page that tells where some of a level's rewards come from.</summary>
public class LevelCompleteScorePageItemUI : Component
{
    public const float Width = 800;
    public const float Height = 190;

    private Label m_labelText = null!;

    protected SceneObject Items { get; private set; } = null!;
    protected Label? TextCoin { get; private set; }
    protected Label? TextFeather { get; private set; }

    /// <summary>Items without a picture aren't part of the page.</summary>
    public void Dress(string textId, bool hasCoin, bool hasFeather)
    {
        Object.Sized(Width, Height);
        m_labelText = Object.AddText("Text", textId, 44, Kit.Brown).Span(0, 1, 1, 1, 20, -72, 20, 10);
        m_labelText.BestFit = true;
        m_labelText.Wrap = false;
        Items = Object.AddRow("Items", 40).Span(0, 0, 1, 1, 20, 8, 20, 74).Object;
        if (hasCoin)
            TextCoin = AddItem("icons/coin");
        if (hasFeather)
            TextFeather = AddItem("icons/campaign_token");
    }

    public void SetAmounts(int coin, int feather)
    {
        Write(TextCoin, coin);
        Write(TextFeather, feather);
    }

    /// <summary>Another item, for what an event pays.</summary>
    public void AddTokens(string? picture, int amount) => Write(AddItem(picture), amount);

    public void SetLabelText(string text) => m_labelText.SetText(() => text);

    public void SetFeatherActive(bool isActive) => TextFeather?.Object.Parent!.SetActive(isActive);

    /// <summary>The player sees it now.</summary>
    public virtual void OnTurnedTo()
    {
    }

    protected Label AddItem(string? picture)
    {
        var item = Items.AddBox(picture ?? "Tokens").Sized(220, 104);
        item.AddPicture("Icon", picture).Anchor(0, 0.5f).Sized(100, 100).At(54, 0);
        var label = item.AddLabel("Number", "0", 62, Kit.Brown).Fill(110, 8, 0, 8);
        label.BestFit = true;
        label.Wrap = false;
        label.Align = TextAlign.Left;
        return label;
    }

    protected static void Write(Label? label, int amount) => label?.Text = "+" + amount.ToString(CultureInfo.InvariantCulture);
}
