using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Competitions;

public sealed partial class LeagueEntryView
{
    public const float Height = 170;

    private const float AvatarScale = 0.54f;

    private readonly Color m_myColor = Color.FromHex("FFE08A");
    private readonly Color m_otherColor = Color.FromHex("FFF6E4");

    private Picture m_background = null!;
    private Picture m_topShadow = null!, m_bottomShadow = null!;
    private Label m_rank = null!, m_name = null!, m_score = null!;
    private Picture m_scoreIcon = null!;
    private AvatarDisplay m_avatar = null!;
    private Picture m_picture = null!;
    private ItemRewardR650? m_itemReward;
    private Picture[] m_crowns = [];
    private Picture m_indicatorUp = null!, m_indicatorDown = null!;
    private Button m_chest = null!;
    private Picture m_chestPicture = null!;
    private UITooltipSpawner m_prizeBubble = null!;
    private ParticleEffect? m_trail;
    private bool m_areNewPrizes;

    /// <param name="pointsIcon">What points look like here: a feather, a bird, a bingo.</param>
    public static Template Make(string pointsIcon) => new("Row", made => made.Add<LeagueEntryView>().Dress(made, pointsIcon), isRect: true);

    private void Dress(SceneObject made, string pointsIcon)
    {
        made.Span(0, 1, 1, 1, 0, -Height, 0, 0).Pivot(0.5f, 1);
        m_topShadow = AddShadow(made, "Shadow above", 1);
        m_bottomShadow = AddShadow(made, "Shadow below", 0);
        m_background = made.AddPicture("Background", "ui/chip", m_otherColor).Fill(8, 6, 8, 6);
        var face = m_background.Object;
        m_rank = face.AddLabel("Rank", "", 50, Kit.SoftBrown).Anchor(0, 0.5f).At(62, 4).Sized(104, 80);
        m_rank.BestFit = true;
        m_rank.Wrap = false;
        m_avatar = AvatarDisplay.Template.Make(face).Anchor(0, 0.5f).At(184, 2).Scaled(AvatarScale).Get<AvatarDisplay>()!;
        m_picture = face.AddPicture("Picture").Anchor(0, 0.5f).At(184, 2).Sized(112, 112).Hidden();
        m_crowns = [.. Enumerable.Range(1, 3).Select(place => face.AddPicture("Crown " + place, $"icons/rank_{place}").Anchor(0, 0.5f).At(138, 58).Sized(72, 56))];
        foreach (var crown in m_crowns)
            crown.Transform.LocalAngle = 16;
        m_name = face.AddLabel("Name", "", 46, Kit.Brown).Span(0, 0.5f, 1, 1, 268, 0, 236, 16);
        m_name.Align = TextAlign.Left;
        m_name.BestFit = true;
        m_name.Wrap = false;
        m_scoreIcon = face.AddPicture("Points", pointsIcon).Anchor(0, 0.5f).At(294, -34).Sized(50, 50);
        m_scoreIcon.PreserveAspect = true;
        m_score = face.AddLabel("Score", "", 44, Kit.SoftBrown).Anchor(0, 0.5f).Pivot(0, 0.5f).At(328, -32).Sized(260, 60);
        m_score.Align = TextAlign.Left;
        m_indicatorUp = face.AddPicture("Up", "leagues/up").Anchor(1, 0.5f).At(-204, 0).Sized(50, 50);
        m_indicatorDown = face.AddPicture("Down", "leagues/down").Anchor(1, 0.5f).At(-204, 0).Sized(50, 50);
        m_chestPicture = face.AddPicture("Chest", "leagues/chest_1").Anchor(1, 0.5f).At(-96, 2).Sized(134, 119);
        m_chest = m_chestPicture.Object.Add(new Button());
        m_chest.Clicked += OpenPrizes;
        m_prizeBubble = m_chest.Object.Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Left, m_tooltipWidth = 460, m_rewardGridSize = 120, Local = false,
        });
    }

    private static Picture AddShadow(SceneObject made, string name, float side)
    {
        var shadow = made.AddPicture(name, "leagues/row_shadow").Span(0, side, 1, side, 0, -30, 0, -30).Hidden();
        shadow.Transform.LocalAngle = side > 0 ? 180 : 0;
        return shadow;
    }
}
