using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class UITooltipItem
{
    private const float Margin = 48;

    private Picture m_tooltipBG = null!;
    private Label m_tooltipText = null!;
    private Picture m_topTail = null!;
    private Picture m_bottomTail = null!;
    private Picture m_leftTail = null!;
    private Picture m_rightTail = null!;
    private GridLayout m_rewardGrid = null!;
    private Button m_button = null!;
    private Label m_buttonText = null!;

    private Picture[] Tails => [m_topTail, m_bottomTail, m_leftTail, m_rightTail];

    public static Template Template { get; } = new("Tooltip", made =>
    {
        made.Sized(700, 200);
        made.Add(new LineLayout
        {
            IsColumn = true, FitHeight = true, Spacing = new Vector2(24), Padding = new Vector4(Margin, 52, Margin, 44),
        });
        var item = made.Add<UITooltipItem>();
        item.m_tooltipBG = made.AddPicture("Bubble", "ui/bubble").Fill();
        item.m_tooltipBG.Object.Add<LayoutElement>().Ignored = true;
        item.m_bottomTail = AddTail(made, "Bottom", new Vector2(0.5f, 0), new Vector2(0, 16), 0);
        item.m_topTail = AddTail(made, "Top", new Vector2(0.5f, 1), new Vector2(0, -8), 180);
        item.m_leftTail = AddTail(made, "Left", new Vector2(0, 0.5f), new Vector2(8, 0), -90);
        item.m_rightTail = AddTail(made, "Right", new Vector2(1, 0.5f), new Vector2(-8, 0), 90);

        item.m_tooltipText = made.AddLabel("Text", "", 60).GrowingDown();
        item.m_rewardGrid = made.AddGrid("Rewards", 200, 200, 8).Hidden();
        item.m_rewardGrid.FitHeight = true;
        item.m_button = made.AddButton("Button", "ui/button_green");
        item.m_buttonText = item.m_button.Content!.Object.AddLabel("Text", "", 60).Fill(36, 36, 36, 18).Outlined(Color.FromHex("3C7A24"));
        item.m_buttonText.BestFit = true;
        item.m_buttonText.Wrap = false;
    }, isRect: true);

    private static Picture AddTail(SceneObject made, string name, Vector2 anchor, Vector2 offset, float angle)
    {
        var tail = made.AddPicture(name + " tail", "ui/bubble_point").Anchor(anchor.X, anchor.Y).Pivot(0.5f, 1).At(offset.X, offset.Y);
        tail.Transform.LocalAngle = angle;
        tail.Object.Add<LayoutElement>().Ignored = true;
        return tail;
    }
}
