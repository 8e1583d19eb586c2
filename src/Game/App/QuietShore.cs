using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.App;

/// <summary>Stands for the island's rooms until they are built: the birds rest on the beach, and so may the player.</summary>
public sealed class QuietShore : Component
{
    public const string SceneName = "Shore";

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore(ShoreThing.Read("shores/title/rest"));
        var beach = background.AddBox("Beach").Fill();
        TitlePicture.AddSwimmer(beach, 40, -170, 0.8f);
        TitlePicture.AddSwell(beach, "Swell", -150, 260, 7.3f, 0.4f);
        beach.AddShore(ShoreThing.Read("shores/title/rest_near"));
        TitlePicture.AddBird(beach, "hulvar", -330, -500, 2.3f, false, "hulvar_dash_activate");
        TitlePicture.AddBird(beach, "pyrra", -110, -570, 1.7f, false, "pyrra_dash_activate");
        TitlePicture.AddBird(beach, "vexel", 110, -540, 1.9f, true, "vexel_dash_activate");
        TitlePicture.AddBird(beach, "thudra", 350, -560, 2, true, "thudra_dash_activate");

        var menu = Canvas.Make("Menu");
        menu.Add<QuietShore>();
        PlayNextLevelButton.Template.Make(menu).Anchor(0.5f, 0).At(0, 230);
    }

    protected override void OnFirstRun()
    {
        AudioWrapper.Instance.PlayMusic("mus_ingame");
        if (PopupManager.Instance is { } popups)
            popups.ShowStatusBar();
    }

    protected override void Tick()
    {
        if (PopupForceUpdate.IsDue && PopupManager.Instance is { CanOpenPopups: true } popups && !popups.IsPopupOpen<PopupForceUpdate>())
            popups.GetPopup<PopupForceUpdate>()?.Open();
    }
}
