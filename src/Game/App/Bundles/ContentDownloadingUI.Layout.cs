using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed partial class ContentDownloadingUI
{
    private const float Way = 560;

    private SceneObject m_prompt = null!, m_downloading = null!, m_offline = null!, m_boat = null!;
    private UIRect m_fill = null!;
    private Label m_size = null!;

    /// <summary>A small boat brings it, as far as it has come.</summary>
    public static Template Template { get; } = new("Download", static made =>
    {
        made.Add<Canvas>();
        made.Add(new DrawLayer { Layer = "Interface" });
        var screen = made.Add<ContentDownloadingUI>();
        made.AddBox("Background").Fill().AddShore(ShoreThing.Read("shores/title/title"));

        var sea = made.AddBox("Sea").Sized(0, 0).At(0, -40);
        sea.AddPicture("Far swell", "title/swell").Pivot(0.5f, 1).At(0, 60).Sized(9 * 1152, 230).Object.Add(new Sway { Way = new(46, 9), Seconds = 9 });
        screen.m_boat = sea.AddBox("Boat").Sized(0, 0).At(-Way / 2, 0);
        var hull = screen.m_boat.AddBox("Swaying").Sized(0, 0);
        hull.Add(new Sway { Way = new(8, 10), Degrees = 3, Seconds = 3.4f });
        hull.AddPicture("Chest", "icons/chest").At(-92, 74).Sized(150, 150);
        hull.AddPicture("Present", "icons/present").At(26, 70).Sized(120, 120);
        TitlePicture.AddBird(hull, "hulvar", 128, 86, 1.15f, false, "hulvar_dash_activate");
        hull.AddPicture("Hull", "backgrounds/rowboat").At(0, 0).Scaled(1.7f);
        sea.AddPicture("Swell", "title/swell").Pivot(0.5f, 1).At(0, -6).Sized(9 * 1152, 300).Object.Add(new Sway { Way = new(46, 9), Seconds = 6.1f, Phase = 0.6f });

        var panel = made.AddPicture("Panel", "ui/panel").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 90).Sized(940, 560).Object;
        screen.m_size = panel.AddText("Size", "TID_CALCULATING_DOWNLOAD_SIZE", 52, Kit.Brown).Anchor(0.5f, 1).At(0, -96).Sized(820, 90);
        screen.m_size.BestFit = true;
        screen.m_downloading = panel.AddBox("Downloading").Anchor(0.5f, 1).At(0, -226).Sized(820, 120);
        var bar = screen.m_downloading.AddPicture("Bar", "ui/bar_back").Sized(780, 66).Object;
        screen.m_fill = bar.AddPicture("Fill", "ui/bar_fill_green").Span(0, 0, 0, 1, 8, 8, -46, 8).Rect;
        screen.m_prompt = panel.AddTextButton("Continue", "TID_DOWNLOAD", screen.OnButtonContinue).Anchor(0.5f, 1).At(0, -226).Object.Hidden();
        panel.AddTextButton("Back", "TID_DOWNLOAD_BACK", screen.Leave, "blue", 640).Anchor(0.5f, 0).At(0, 130).Scaled(0.9f);
        var offline = made.AddPicture("Offline", "ui/panel_inner").Anchor(0.5f, 1).At(0, -260).Sized(760, 130).Hidden();
        offline.Object.AddPicture("Icon", "icons/no_connection").Anchor(0, 0.5f).At(86, 0).Sized(90, 90);
        offline.Object.AddText("Text", "TID_DOWNLOAD_OFFLINE", 42, Kit.Brown).Fill(150, 14, 30, 14).BestFit = true;
        screen.m_offline = offline.Object;
    }, isRect: true);

    private void ShowProgress(float progress)
    {
        float shown = Math.Clamp(progress, 0, 1);
        m_fill.AnchorMax = m_fill.AnchorMax with { X = shown };
        m_fill.OffsetMax = m_fill.OffsetMax with { X = 46 - shown * 54 };
        float x = (shown - 0.5f) * Way;
        var at = m_boat.Transform.LocalPosition;
        m_boat.Transform.LocalPosition = at with { X = at.X + (x - at.X) * Math.Min(1, World.Time.RealDelta * 3) };
    }
}
