using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed partial class PopupFBSelectProgress
{
    private Label OptionA_Level = null!, OptionA_HardCoins = null!;
    private Label OptionB_Level = null!, OptionB_HardCoins = null!;
    private Label Selected_Level = null!, Selected_HardCoins = null!;
    private SceneObject ContentNotSelected = null!, ContentSelected = null!;
    private Button ButtonCancel = null!, ButtonLoad = null!;
    private Label m_text = null!;
    private Picture m_selectedPicture = null!;
    private Label m_selectedName = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupFBSelectProgress>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1010, spacing: 30);
        made.AddPerchedBird("glint", -420);
        made.AddPerchedBird("pyrra", 420, "IDLE_2");
        popup.m_text = made.AddText("Text", "TID_SELECT_PROGRESS_TEXT", 46, Kit.Brown).Sized(840, 60).GrowingDown();

        var options = popup.ContentNotSelected = made.AddRow("ContentNotSelected", 30).Sized(880, 560).Object;
        (popup.OptionA_Level, popup.OptionA_HardCoins) = AddOption(options, "services/device", "TID_SELECT_PROGRESS_DEVICE", () => popup.Select(Device));
        (popup.OptionB_Level, popup.OptionB_HardCoins) = AddOption(options, "services/cloud", "TID_SELECT_PROGRESS_ACCOUNT", () => popup.Select(Account));

        var chosen = popup.ContentSelected = made.AddPicture("ContentSelected", "ui/card").Sized(640, 560).Object;
        (popup.m_selectedPicture, popup.m_selectedName, popup.Selected_Level, popup.Selected_HardCoins) = DressCard(chosen, "services/device", "TID_SELECT_PROGRESS_DEVICE");

        var buttons = made.AddRow("Buttons", 32).Sized(812, 148).Object;
        popup.ButtonCancel = buttons.AddTextButton("ButtonCancel", "TID_SELECT_PROGRESS_BACK", popup.OnCancel, "orange", 390);
        popup.ButtonLoad = buttons.AddTextButton("ButtonLoad", "TID_SELECT_PROGRESS_LOAD", popup.OnLoad, "green", 390);
        made.AddTitle("TID_SELECT_PROGRESS_TITLE", 780);
    });

    private static (Label Level, Label Gems) AddOption(SceneObject parent, string picture, string nameId, Action chosen)
    {
        var card = parent.AddButton(nameId, "ui/card", chosen).Sized(425, 560);
        var (_, _, level, gems) = DressCard(card.Content!.Object, picture, nameId);
        return (level, gems);
    }

    private static (Picture Picture, Label Name, Label Level, Label Gems) DressCard(SceneObject card, string picture, string nameId)
    {
        var shown = card.AddLitPicture(picture, 200);
        shown.Rect.Object.Parent!.Anchor(0.5f, 1).At(0, -130);
        var name = card.AddText("Name", nameId, 46, Kit.Brown).Span(0, 1, 1, 1, 24, -320, 24, 244);
        name.BestFit = true;
        return (shown, name, AddCount(card, "icons/trophy", 154), AddCount(card, "icons/gem", 62));
    }

    private static Label AddCount(SceneObject card, string icon, float height)
    {
        var plate = card.AddPicture(icon, "ui/counter").Anchor(0.5f, 0).At(18, height + 14).Sized(260, 80).Object;
        plate.AddPicture("Icon", icon).Anchor(0, 0.5f).At(4, 2).Sized(92, 92).PreserveAspect = true;
        return plate.AddLabel("Count", "0", 50).Fill(56, 6, 20, 8);
    }

    private void ShowSelection(bool isSelected)
    {
        ContentNotSelected.SetActive(!isSelected);
        ContentSelected.SetActive(isSelected);
        ButtonCancel.Object.Parent!.SetActive(isSelected);
        m_text.SetText(isSelected ? "TID_SELECT_PROGRESS_SURE" : "TID_SELECT_PROGRESS_TEXT");
        bool isDevice = m_selectedProgress == Device;
        m_selectedPicture.Sprite = Pictures.Get(isDevice ? "services/device" : "services/cloud");
        m_selectedName.SetText(isDevice ? "TID_SELECT_PROGRESS_DEVICE" : "TID_SELECT_PROGRESS_ACCOUNT");
    }
}
