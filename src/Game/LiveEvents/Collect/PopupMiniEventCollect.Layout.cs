using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupMiniEventCollect
{
    private const float PanelWidth = 1070;
    private const float PanelHeight = 1560;
    private const int Stages = 5;

    private readonly List<CollectTokenReward> m_rewardList = [];

    private SceneObject m_buttonClose = null!;
    private SkeletonHatchlingGraphic m_hatchling = null!;
    private GraphicSelector m_castle = null!;
    private SceneObject m_row = null!;
    private SceneObject m_bonusPlace = null!;
    private EventChest m_bonusBanner = null!;
    private Label m_bonusText = null!;
    private EventChest m_progressChest = null!;
    private UIProgressBar m_progressBar = null!;
    private Label m_progressText = null!;
    private Label m_bottomInfoText = null!;
    private UITooltipSpawner m_speechBubble = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupMiniEventCollect>(static popup =>
    {
        popup.m_customSounds = true;
        popup.m_hideStatusBar = true;
        popup.ComesFromBelow();
        var made = popup.Object.Sized(PanelWidth, PanelHeight).At(0, -60);
        made.AddPanel();
        popup.AddBeach(made);
        popup.AddHost(made);
        popup.AddProgress(made);
        popup.AddRewards(made);
        popup.m_bottomInfoText = made.AddLabel("Info", "", 42, Kit.SoftBrown).Anchor(0.5f, 0).At(0, 92).Sized(900, 100);
        popup.m_bottomInfoText.BestFit = true;
        made.AddTitle("TID_COLLECT_TOKEN_TITLE", 760);
        popup.m_buttonClose = made.AddCloseButton(popup.OnCloseButtonPressed).Object;
    });

    private void AddBeach(SceneObject made)
    {
        var beach = made.AddPicture("Beach", "collect/beach").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -120).Sized(976, 700).Object;
        MiniEventTimer.AddTo(beach, QuestConfig.MiniEventType.Collect, 46).Anchor(1, 1).At(-140, -54).Sized(240, 60);
        m_castle = beach.AddBox("Castle").Anchor(0.5f, 0).At(90, 300).Sized(760, 520).Add<GraphicSelector>();
        for (int stage = 0; stage < Stages; stage++)
            m_castle.objectList.Add(m_castle.Object.AddPicture("Stage " + stage, $"collect/castle_{stage}").Sized(760, 520).Object);
    }

    private void AddHost(SceneObject made)
    {
        var place = made.AddBox("Host").Anchor(0, 1).At(196, -640).Sized(290, 290);
        m_hatchling = place.Add<SkeletonHatchlingGraphic>();
        place.Add(new Button()).Clicked += OnHostTapped;
        m_speechBubble = made.AddBox("Speech").Anchor(0, 1).At(214, -452).Sized(10, 10).Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Up, m_tooltipWidth = 480, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 44, m_tooltipDuration = 3,
        });
    }

    private void AddProgress(SceneObject made)
    {
        var place = made.AddBox("Progress").Anchor(0.5f, 1).At(0, -930).Sized(940, 170);
        var back = place.AddPicture("Bar", "ui/bar_back").At(-50, 0).Sized(760, 92).Object;
        m_progressBar = back.Add(new UIProgressBar { m_progressFill = back.AddPicture("Fill", "ui/bar_fill_orange").Fill(14, 18, 14, 14) });
        m_progressBar.m_fillFlare = m_progressBar.m_progressFill.Object.AddPicture("Flare", "ui/glow").Sized(150, 150).Hidden().Rect;
        m_progressBar.m_progressText = m_progressText = back.AddLabel("Text", "", 50, Kit.Cream).Fill(0, 8, 0, 0).Outlined(Kit.Brown, 7);
        place.AddPicture("Bucket", "collect/bucket").At(-430, 6).Sized(104, 124);
        m_progressChest = EventChest.AddTo(place, "Chest", 200).At(384, 4);
    }

    private void AddRewards(SceneObject made)
    {
        m_row = made.AddRow("Tiers", 4).Anchor(0.5f, 0).At(0, 330).Sized((4 * CollectTokenReward.Width) + 12, 230).Object;
        m_bonusPlace = made.AddPicture("Bonus", "gifts/card_today").Anchor(0.5f, 0).At(0, 330).Sized(760, 240).Hidden().Object;
        m_bonusBanner = EventChest.AddTo(m_bonusPlace, "Chest", 190).At(-220, 0);
        m_bonusText = m_bonusPlace.AddLabel("Text", "", 58, Kit.Brown).At(110, 0).Sized(420, 140);
        m_bonusText.BestFit = true;
    }
}
