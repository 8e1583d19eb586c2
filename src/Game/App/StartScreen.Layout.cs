using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed partial class StartScreen
{
    /// <summary>It stays on top of the scene that follows until it has faded.</summary>
    public static Template Template { get; } = new("StartScreen", static made =>
    {
        made.Add<Canvas>();
        made.Add(new DrawLayer { Layer = "Interface", Order = 100 });
        var screen = made.Add<StartScreen>();

        var background = made.AddBox("Background").Fill();
        screen.m_background = background.Add(new OpacityGroup { IsOnePicture = true });
        background.AddShore(ShoreThing.Read("shores/title/title"));
        TitlePicture.AddTo(background);

        var title = made.AddBox("Title").Fill();
        screen.m_title = title.Add<OpacityGroup>();
        var logo = title.AddPicture("Logo", "ui/logo").At(0, 720).Sized(1012, 360);
        logo.Object.Add(new Sway { Way = new(0, 10), Degrees = 1.2f, Seconds = 6 });

        screen.m_loadingIndicator = title.AddPicture("Loading", "ui/sign").Anchor(0.5f, 0).At(0, 150).Sized(520, 216).Hidden().Object;
        screen.m_loadingIndicator.Add(new Sway { Degrees = 1.6f, Seconds = 2.8f });
        screen.m_loadingIndicator.AddCharacter("egg", "Egg_Purple", "Egg_Idle").At(-150, -26).Scaled(1.1f);
        var text = screen.m_loadingIndicator.AddText("Text", "TID_START_LOADING", 50).Fill(170, 30, 40, 84);
        text.BestFit = true;
        text.Outlined(Kit.Brown);

        screen.m_buttons = title.AddBox("Buttons").Anchor(0.5f, 0).Sized(0, 0).At(0, 0);
        screen.m_playButton = screen.m_buttons.AddTextButton("Play", "TID_BTN_PLAY", screen.OnPlayAsGuest, width: 520).At(0, 250);
        screen.m_playButton.Breathing();
        screen.m_connectButton = screen.m_buttons.AddTextButton("Connect", "TID_SETTINGS_CONNECT", screen.OnConnectTapped, "blue", 580).At(0, 96).Scaled(0.8f);
    }, isRect: true);
}
