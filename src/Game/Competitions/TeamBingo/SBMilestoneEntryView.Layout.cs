using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class SBMilestoneEntryView
{
    public const float Height = 440, LastHeight = 382;

    private const float CardHeight = 370, HeadHeight = 172;
    private const int Lines = 3;

    private static readonly Color s_bgFinished = Color.FromHex("FFF6E4");
    private static readonly Color s_bgProcessing = Color.FromHex("FFE9A8");

    private readonly SBMilestoneRequirementEntryView[] m_requirementEntryView = new SBMilestoneRequirementEntryView[Lines];

    private Picture m_bgImage = null!;
    private Figure m_chestImage = null!;
    private Label m_textMilestoneLevel = null!;
    private SceneObject m_requirementGroup = null!, m_lockGroup = null!, m_claimedObject = null!, m_filledNote = null!;
    private SceneObject? m_fillBar;
    private Button m_claimButton = null!;
    private UITooltipSpawner m_tooltip = null!;

    public static Template Template { get; } = new("Milestone", static made => made.Add<SBMilestoneEntryView>().Dress(made, isLast: false), isRect: true);

    /// <summary>No way leads on from it.</summary>
    public static Template LastTemplate { get; } = new("Last milestone", static made => made.Add<SBMilestoneEntryView>().Dress(made, isLast: true), isRect: true);

    private void Dress(SceneObject made, bool isLast)
    {
        made.Span(0, 1, 1, 1, 0, isLast ? -LastHeight : -Height, 0, 0).Pivot(0.5f, 1);
        if (!isLast)
        {
            AddWay(made, "Way", "E6D2AE");
            m_fillBar = AddWay(made, "Way that is done", "7CC957");
        }

        m_bgImage = made.AddPicture("Background", "ui/card", s_bgFinished).FillTop(CardHeight, 4);
        var card = m_bgImage.Object;
        AddBadge(card);
        var chest = card.AddButton("Chest", null, OnClickChest).Anchor(0, 1).At(172, -92).Sized(170, 140);
        chest.Get<Picture>()!.Color = Color.White.WithAlpha(0);
        m_chestImage = chest.Content!.Object.AddCharacter("chest", "SocialBingo01", "NoAnimation").At(0, -30).Scaled(0.52f);
        m_tooltip = chest.Object.Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Down, m_tooltipDuration = 3, m_tooltipWidth = 480, m_rewardGridSize = 130, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 42, m_tailScale = 0.8f,
            Local = false,
        });
        m_claimButton = card.AddTextButton("Claim", "TID_BTN_CLAIM", OnClickClaim, width: 330).Anchor(1, 1).At(-116, -92).Scaled(0.62f).Breathing(0.04f);
        m_claimButton.IsMain = false;
        m_claimedObject = card.AddPicture("Claimed", "ui/check").Anchor(1, 1).At(-116, -92).Sized(104, 104).Object;
        m_requirementGroup = card.AddBox("Needed").Fill(24, 22, 24, HeadHeight + 6);
        for (int i = 0; i < Lines; i++)
            m_requirementEntryView[i] = SBMilestoneRequirementEntryView.AddTo(m_requirementGroup, i);
        m_lockGroup = card.AddBox("Locked").Fill(24, 22, 24, HeadHeight + 6);
        m_lockGroup.AddPicture("Lock", "icons/lock").Sized(104, 104);
    }

    private void AddBadge(SceneObject card)
    {
        var badge = card.AddPicture("Level", "ui/badge_plain", Color.FromHex("C9B79A")).Anchor(0, 1).At(46, -46).Sized(72, 72).Object;
        m_filledNote = badge.AddPicture("Reached", "ui/badge_plain", Color.FromHex("F0A03C")).Fill().Object;
        m_textMilestoneLevel = badge.AddLabel("Number", "", 42, Kit.Cream).Fill(6, 8, 6, 2).Outlined(Kit.Brown, 6);
        m_textMilestoneLevel.Wrap = false;
    }

    private static SceneObject AddWay(SceneObject made, string name, string color) =>
        made.AddPicture(name, "ui/chip", Color.FromHex(color)).Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, -16).Sized(46, Height - CardHeight + 34).Object;
}
