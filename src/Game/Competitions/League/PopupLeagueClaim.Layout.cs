using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Competitions;

public sealed partial class PopupLeagueClaim
{
    /// <summary>Where the steps of the podium end: the first in the middle, the third on the right.</summary>
    private static readonly (float X, float Y)[] s_steps = [(0, 96), (-246, 40), (246, 6)];

    private readonly SkeletonHatchlingGraphic[] m_hatchlings = new SkeletonHatchlingGraphic[3];

    private Label m_rewardsDescription = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeagueClaim>(static popup =>
    {
        popup.m_roomAbove = 620;
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1000, 58, top: 150);
        popup.AddPodium(made);
        popup.AddWaiting(made, 420);
        popup.m_rewardsDescription = made.AddLabel("Description", "", 54, Kit.Brown).Sized(860, 150);
        popup.m_rewardsDescription.BestFit = true;
        popup.AddRows(made);
        made.AddTitle("TID_TITLE_LEAGUES", 720);
    });

    /// <summary>Those on the podium stand below the counters.</summary>
    public override Vector2 OriginalPosition => new(0, -120);

    private void AddPodium(SceneObject made)
    {
        var place = made.AddBox("Podium").Anchor(0.5f, 1).Pivot(0.5f, 0).At(0, 0).Sized(900, 420);
        place.Add<LayoutElement>().Ignored = true;
        place.SiblingIndex = 0;
        place.AddPicture("Rays", "ui/rays", Color.FromHex("FFF0C0").WithAlpha(0.5f)).Sized(1300, 1300).At(0, 80).Object.Add(new Spin { DegreesPerSecond = -8 });
        for (int i = m_hatchlings.Length - 1; i >= 0; i--)
            m_hatchlings[i] = place.AddBox("Hatchling").Sized(300, 300).At(s_steps[i].X, s_steps[i].Y + 64).Add<SkeletonHatchlingGraphic>();
        place.AddPicture("Steps", "leagues/podium").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, -20);
    }

    protected override void ShowWaiting(bool isWaiting)
    {
        m_rewardsDescription.Object.SetActive(!isWaiting);
        base.ShowWaiting(isWaiting);
    }
}
