using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class TurnsPanel
{
    private const string Rest = "Rest";
    private const string Forward = "3D_TurnCounter_NumberBg_0";
    private const string Backward = "3D_TurnCounter_NumberBg_Backward";
    private const string Highlight = "3D_TurnCounter_Highlight_0";

    private readonly Color m_giftColor = Color.FromHex("3F9A3A");
    private readonly Color m_lastColor = Color.FromHex("E8413B");
    private readonly float m_curveStrength = 7;
    private readonly Template m_coinTemplate = TurnsPanelCoin.Template;

    private readonly Template m_turnToHeroTemplate = new("Spark", static made =>
    {
        made.Add(new DrawLayer { Layer = "Interface", Order = 9 });
        made.Add(new Picture { Sprite = Pictures.Get("effects/energy_ball"), Color = Color.FromHex("FFE27A") });
    });

    private Color m_defaultColor;
    private Animator m_counterAnimation = null!;
    private Animator m_fiveTurnsAnimation = null!;

    /// <summary>Where pieces with extra moves fly to.</summary>
    public SceneObject? ExtraMovesFlyTarget;

    public Label Counter { get; private set; } = null!;

    public static TurnsPanel AddTo(SceneObject parent)
    {
        var made = parent.AddBox("Turns").Sized(236, 226);
        var panel = made.Add<TurnsPanel>();
        panel.ExtraMovesFlyTarget = made;
        var last = made.AddBox("Last turns").Fill();
        last.AddPicture("Glow", "ui/glow", panel.m_lastColor.WithAlpha(0)).Sized(420, 400);
        panel.m_fiveTurnsAnimation = last.Add<Animator>().Load("turnHighlight");

        var plate = made.AddBox("Plate").Fill();
        var number = plate.AddBox("Number").Fill();
        number.AddPicture("Back", "ui/panel_inner").Fill();
        number.AddPicture("Icon", "icons/moves").At(0, 66).Sized(88, 88);
        panel.Counter = number.AddLabel("Counter", "", 150, Kit.Cream).Sized(250, 170).At(0, -30).Outlined(Kit.Brown, 13);
        panel.Counter.Wrap = false;
        panel.Counter.BestFit = true;
        panel.m_counterAnimation = plate.Add<Animator>().Load("turnCounter");
        return panel;
    }

    private void Write(int turns) => Counter.Text = Math.Max(0, turns).ToString();

    private void Wear(Color color) => Counter.OutlineColor = color;
}
