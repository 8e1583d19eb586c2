using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Which of the made-up people of a network the player is.</summary>
public sealed class PopupSocialAccount : ServicePopup<SocialAccount?>
{
    private static readonly string[] s_faces = ["glint", "pyrra", "thudra", "vexel", "hulvar"];

    private SceneObject m_accounts = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSocialAccount>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(900, spacing: 28);
        made.AddText("Text", "TID_SOCIAL_ACCOUNT_TEXT", 44, Kit.Brown).Sized(740, 50).GrowingDown();
        var accounts = made.AddColumn("Accounts", 22);
        accounts.FitHeight = true;
        popup.m_accounts = accounts.Sized(760, 200).Object;
        made.AddCloseButton(popup.OnBackButtonPress);
        made.AddTitle("TID_SOCIAL_ACCOUNT_TITLE");
    });

    public void Open(IReadOnlyList<SocialAccount> accounts, Action<SocialAccount?> chosen)
    {
        for (int i = m_accounts.Children.Count - 1; i >= 0; i--)
            m_accounts.Children[i].RemoveNow();
        foreach (var account in accounts)
            AddAccount(account, s_faces[m_accounts.Children.Count % s_faces.Length]);
        Open(chosen);
    }

    public override void OnBackButtonPress() => Answer(null);

    public override void OnCloseButtonPressed() => OnBackButtonPress();

    public override void DebugOpen() =>
        Open([new SocialAccount("1", "Marina Sandbank"), new SocialAccount("2", "Otto Leuchtturm"), new SocialAccount("3", "Kim Tide")], static _ => { });

    private void AddAccount(SocialAccount account, string face)
    {
        var button = m_accounts.AddButton(account.Id, "ui/card", () => Answer(account)).Sized(760, 190);
        var plate = button.Content!.Object.AddPicture("Plate", "ui/bubble").Anchor(0, 0.5f).At(108, 4).Sized(146, 146).Object;
        plate.AddCharacter("bird", face).Scaled(1.15f).At(0, -8);
        var name = button.Content.Object.AddLabel("Name", account.Name, 52, Kit.Brown).Fill(214, 20, 40, 20);
        name.Align = TextAlign.Left;
        name.BestFit = true;
    }
}
