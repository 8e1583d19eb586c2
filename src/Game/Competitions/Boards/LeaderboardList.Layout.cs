using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Competitions;

public sealed partial class LeaderboardList
{
    private const float Margin = 12;

    /// <summary>Of the panel below all rows. Around a row that stays at the edge, whoever lies there would look out.</summary>
    private static readonly Color s_ground = Color.FromHex("F6DFB8");

    private float m_ownHeight;
    private RecyclingList m_list = null!;
    private Template m_rowTemplate = null!;
    private LeagueEntryView m_top = null!, m_bottom = null!, m_flying = null!;

    /// <summary>To be placed by whoever adds it.</summary>
    /// <param name="pointsIcon">What points look like here.</param>
    /// <param name="ownHeight">Of the player's row.</param>
    public static LeaderboardList AddTo(SceneObject parent, string pointsIcon = "icons/campaign_token", float ownHeight = LeagueEntryView.Height)
    {
        var place = parent.AddBox("Board");
        var made = place.Add(new LeaderboardList { m_ownHeight = ownHeight });
        made.m_rowTemplate = LeagueEntryView.Make(pointsIcon);
        made.m_list = place.AddList("Rows", padding: new Vector4(0, Margin, 0, Margin));
        made.m_list.Rect.Object.Fill();
        made.m_list.Source = made;
        var above = place.AddBox("Above").Fill();
        above.Add<Clip>();
        made.m_top = made.AddPinned(above, "Own above", 1);
        made.m_bottom = made.AddPinned(above, "Own below", 0);
        made.m_flying = made.AddPinned(above, "Own on its way", 1);
        made.m_top.ShowShadow(isTop: false);
        made.m_bottom.ShowShadow(isTop: true);
        foreach (var pinned in (LeagueEntryView[])[made.m_top, made.m_bottom])
            pinned.Object.AddPicture("Ground", null, s_ground).Fill().Object.SiblingIndex = 0;
        return made;
    }

    private LeagueEntryView AddPinned(SceneObject above, string name, float side)
    {
        var row = m_rowTemplate.Make(above).Get<LeagueEntryView>()!;
        row.Object.Name = name;
        row.Object.Pivot(0.5f, side).Span(0, side, 1, side, 0, -side * m_ownHeight, 0, (side - 1) * m_ownHeight).Hidden();
        return row;
    }
}
