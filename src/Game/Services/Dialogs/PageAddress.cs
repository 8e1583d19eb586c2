using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>A page's address, for where no browser has opened it: a tap copies it.</summary>
public sealed class PageAddress : Component
{
    private string m_page = "";
    private Label m_shown = null!;
    private SceneObject m_copied = null!;

    public static PageAddress AddTo(SceneObject parent)
    {
        var made = parent.AddColumn("Page", 8).Sized(790, 186).Object;
        var address = made.Add<PageAddress>();
        made.AddText("Text", "TID_TERMS_ADDRESS", 34, Kit.SoftBrown).Sized(790, 84).BestFit = true;
        var button = made.AddButton("Address", "ui/panel_inner", address.Copy).Sized(790, 90);
        address.m_shown = button.Content!.Object.AddLabel("Text", "", 36, Kit.Brown).Fill(30, 14, 90, 14);
        address.m_shown.BestFit = true;
        address.m_copied = button.Content.Object.AddPicture("Copied", "ui/check").Anchor(1, 0.5f).At(-50, 0).Sized(56, 56).Object;
        return address;
    }

    /// <summary>What follows the page's name may be a pass to the player's data, and is for nobody to read over a shoulder.</summary>
    public void Show(string page)
    {
        m_page = page;
        m_shown.Text = page.Split('?')[0];
        m_copied.SetActive(false);
    }

    public void Copy()
    {
        Sounds.ButtonPress();
        Clipboard.Text = m_page;
        m_copied.SetActive(true);
    }
}
