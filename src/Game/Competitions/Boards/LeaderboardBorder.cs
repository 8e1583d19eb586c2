using Plumora.Engine;

namespace Plumora.Game.Competitions;

/// <summary>The line above which one goes up a league, or below which one goes down.</summary>
public sealed class LeaderboardBorder : CellView
{
    public const float Height = 72;

    private const int Arrows = 5;

    private static readonly Color s_up = Color.FromHex("7CC957");
    private static readonly Color s_down = Color.FromHex("E8806E");

    private readonly List<Picture> m_arrows = [];
    private Picture m_line = null!;

    public static Template Template { get; } = new("Border", static made =>
    {
        made.Span(0, 1, 1, 1, 0, -Height, 0, 0).Pivot(0.5f, 1);
        var border = made.Add<LeaderboardBorder>();
        border.m_line = made.AddPicture("Line", "ui/chip").Fill(8, 16, 8, 16);
        for (int i = 0; i < Arrows; i++)
            border.m_arrows.Add(made.AddPicture("Arrow").At((i - Arrows / 2) * 150, 0).Sized(56, 56));
    }, isRect: true);

    public void SetUp(bool isUp)
    {
        m_line.Color = isUp ? s_up : s_down;
        foreach (var arrow in m_arrows)
            arrow.Sprite = Pictures.Get(isUp ? "leagues/up" : "leagues/down");
    }
}
