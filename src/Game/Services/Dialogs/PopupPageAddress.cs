using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Where no browser opens a page, the player can take its address to one.</summary>
public sealed class PopupPageAddress : PopupBase
{
    private Label m_title = null!;
    private PageAddress m_address = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPageAddress>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(920);
        made.AddPerchedBird("glint", 384, "IDLE");
        made.AddPicture("Icon", "services/terms").Sized(190, 190).PreserveAspect = true;
        popup.m_address = PageAddress.AddTo(made);
        made.AddTextButton("Button", "TID_BUTTON_OK", popup.OnCloseButtonPressed);
        popup.m_title = made.AddTitle("TID_SETTINGS_PRIVACY");
    });

    /// <param name="titleId">The text of the button that leads to the page.</param>
    public void Open(string titleId, string page)
    {
        m_title.SetText(titleId);
        m_address.Show(page);
        Open();
    }

    public override void DebugOpen() => Open("TID_SETTINGS_PRIVACY", HatchConfig.PrivacyPolicyUrl);
}
