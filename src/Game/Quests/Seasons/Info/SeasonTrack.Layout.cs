using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class SeasonTrack
{
    private Animator m_counterBgAnimator = null!;
    private Label m_counter = null!;
    private SceneObject m_markerRow = null!;
    private Picture? m_chestIcon;

    /// <summary>A plate with a pearl for each quest; at its end stands the chest that they lead to, where there is one.</summary>
    internal static SeasonTrack AddTo(SceneObject parent, bool hasChest)
    {
        var made = parent.AddBox("Track").Sized(820, 168);
        var track = made.Add<SeasonTrack>();
        float right = hasChest ? 190 : 40;
        var body = made.AddBox("Body").Fill();
        body.AddPicture("Back", "ui/counter").Fill();
        track.m_counter = body.AddLabel("Counter", "", 56, Kit.Cream).Fill(40, 78, right, 14).Outlined(Kit.Brown, 6);
        track.m_counter.Wrap = false;
        track.m_counter.BestFit = true;
        var row = body.AddRow("Markers", 6).Span(0, 0, 1, 0, 40, 24, right, -84);
        track.m_markerRow = row.Object;
        track.m_counterBgAnimator = made.Add<Animator>().Load("seasonCounter");
        if (!hasChest)
            return track;
        track.m_chestIcon = body.AddPicture("Chest").Anchor(1, 0.5f).At(-92, 22).Sized(210, 210);
        track.m_chestIcon.PreserveAspect = true;
        return track;
    }
}
