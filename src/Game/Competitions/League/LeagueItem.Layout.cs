using Plumora.Engine;

namespace Plumora.Game.Competitions;

public sealed partial class LeagueItem
{
    public const float Height = 420;

    private Picture m_icon = null!;
    private Label m_name = null!;
    private Animator m_animator = null!;
    private bool m_hasRun;

    public static Template Template { get; } = new("League", static made =>
    {
        made.Sized(760, Height);
        var item = made.Add<LeagueItem>();
        made.AddPicture("Glow", "ui/rays", Color.FromHex("FFE9A0").WithAlpha(0.75f)).Sized(560, 560).At(0, 30);
        item.m_icon = made.AddPicture("Badge", "leagues/sand").At(0, 34);
        made.AddPicture("Lock", "icons/lock").At(0, 20).Sized(120, 130);
        var plate = made.AddPicture("Plate", "ui/chip", Color.FromHex("5E9AD0")).Anchor(0.5f, 0).At(0, 34).Sized(430, 84).Object;
        item.m_name = plate.AddLabel("Name", "", 48, Color.White).Fill(24, 10, 24, 6);
        item.m_name.BestFit = true;
        item.m_name.Wrap = false;
        item.m_animator = made.Add<Animator>().Load("leagueBadge");
    }, isRect: true);
}
