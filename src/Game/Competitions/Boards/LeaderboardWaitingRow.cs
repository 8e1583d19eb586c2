using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>A place that nobody has taken yet.</summary>
public sealed class LeaderboardWaitingRow : CellView
{
    private Label m_text = null!;

    public static Template Template { get; } = new("Waiting", static made =>
    {
        made.Span(0, 1, 1, 1, 0, -LeagueEntryView.Height, 0, 0).Pivot(0.5f, 1);
        var row = made.Add<LeaderboardWaitingRow>();
        var back = made.AddPicture("Background", "ui/chip", Color.FromHex("EAD9BC")).Fill(8, 6, 8, 6).Object;
        row.m_text = back.AddLabel("Text", "", 42, Kit.SoftBrown).Fill(40, 10, 40, 6);
        row.m_text.BestFit = true;
        row.m_text.Wrap = false;
    }, isRect: true);

    public void Show(LeaderboardLine line) => m_text.SetText(line.WaitingTextId, line.Place);
}
