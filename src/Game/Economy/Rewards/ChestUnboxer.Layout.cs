using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class ChestUnboxer
{
    private const string BasicSkin = "basic";
    private const float ContainerPlace = -500;
    private const float ContainerScale = 1.9f;

    private readonly float m_rewardAppearTime = 0.75f;
    private readonly Ease m_rewardMoveEase = Ease.OutBack;
    private readonly Ease m_rewardScaleEase = Ease.OutBack;
    private readonly float m_rewardOvershoot = 2;
    private readonly float m_rewardflyTime = 0.75f;
    private readonly float m_delayBetweenItems = 0.35f;
    private readonly string m_audioEventOnClaimReward = "ui_claimreward";
    private readonly string m_audioEventOnOpenPremiumChest = "ui_open_premium_chest";
    private readonly string m_audioEventKeyDiscovered = "find_key";
    private readonly string m_audioEventGemsDiscovered = "find_gems";
    private readonly string m_audioEventOtherDiscovered = "find_coins";
    private readonly string m_audioEventDupeReplacement = "objectiveblock_destroyed";

    private readonly Template? m_rewardClaimedParticles = ParticleEffect.Template("reward_arrives", isRect: true);
    private readonly Template m_puffEffect = ParticleEffect.Template("reward_puff", isRect: true);
    private readonly Template m_templateGenericReward = GachaRewardItem.Template;
    private readonly Template m_templateOutfitReward = GachaOutfitRewardItem.Template;
    private readonly Template m_templateSeasonalDecoReward = GachaRewardItem.SeasonalDecoTemplate;
    private readonly List<PlayParticleSystem> m_particlesQuestChest = [];

    private readonly Template m_templateErrorMessage = new("Empty", made =>
    {
        made.Sized(700, 260);
        made.AddPicture("Card", "ui/card").Fill();
        made.AddText("Text", "TID_REWARD_NONE", 72, Kit.Brown).Fill(60, 50, 60, 44).BestFit = true;
    }, isRect: true);

    private readonly Template m_placeholderTemplate = new("Cell", made => made.Add<RewardCell>(), isRect: true);

    private SceneObject m_overlayGray = null!;
    private SceneObject m_loadingSpinner = null!;
    private CornerMarker m_cornerLeftBottom = null!;
    private CornerMarker m_cornerRightBottom = null!;
    private CornerMarker m_cornerGachaBottom = null!;
    private UIRect m_movingMarker = null!;
    private ScrollView m_rewardScrollRect = null!;
    private RewardGrid m_rewardGrid = null!;
    private UIRect m_chestUnboxPosition = null!;
    private UIRect m_questChestUnboxPosition = null!;
    private RadialSpawner2D m_radialSpawner = null!;
    private Button m_buttonClaim = null!;
    private Figure m_chest = null!;
    private SceneObject m_chestGlow = null!;
    private Figure m_egg = null!;
    private Figure m_piggybank = null!;

    public static Template Template { get; } = new("ChestUnboxer", made =>
    {
        made.Fill();
        var presenter = made.Add<ChestUnboxer>();
        presenter.m_overlayGray = made.AddPicture("Overlay", null, Kit.Veil.WithAlpha(0.72f)).Blocking().Hidden().Object;
        presenter.m_overlayGray.Add<CoverWindow>();
        presenter.AddContainers(made.AddBox("Containers").Fill());
        presenter.AddPlaces(made);
        presenter.AddGrid(made);
        presenter.m_cornerLeftBottom = AddMarker(made, "icons/outfit", 0, 140);
        presenter.m_cornerGachaBottom = AddMarker(made, "icons/chest", 1, -360);
        presenter.m_cornerRightBottom = AddMarker(made, "icons/play", 1, -140);
        presenter.m_loadingSpinner = made.AddPicture("Spinner", "ui/spinner").Sized(150, 150).At(0, 60).Hidden().Object;
        presenter.m_loadingSpinner.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        presenter.m_buttonClaim = made.AddBox("Claim place").Anchor(0.5f, 0).At(0, 190)
            .AddTextButton("Claim", "TID_REWARD_TAKE", presenter.OnButtonClaim, width: 520).Breathing().Hidden();
    }, isRect: true);

    private void AddContainers(SceneObject made)
    {
        var burst = made.AddBox("Burst").Sized(0, 0).At(0, ContainerPlace + 40);
        m_particlesQuestChest.Add(new PlayParticleSystem { particleSystem = ParticleEffect.Template("reward_burst", isRect: true), position = burst, delay = 0.86f });
        m_chest = AddContainer(made, "Chest", "chest");
        m_chestGlow = m_chest.Object.AddBox("Glow").Sized(0, 0).At(0, 20).Hidden();
        m_chestGlow.Add(new ParticleEffect { IsKept = true }).Load("reward_glow");
        m_egg = AddContainer(made, "Egg", "golden_egg");
        m_piggybank = AddContainer(made, "Piggy bank", "piggybank");
    }

    private static Figure AddContainer(SceneObject made, string name, string rig) =>
        made.AddBox(name).Sized(0, 0).At(0, ContainerPlace).Scaled(ContainerScale).Hidden().Add<Figure>().Load(rig, BasicSkin);

    private void AddPlaces(SceneObject made)
    {
        m_questChestUnboxPosition = made.AddBox("Chest place").Sized(200, 200).At(0, ContainerPlace + 60).Rect;
        m_chestUnboxPosition = made.AddBox("Middle").Sized(0, 0).At(0, 60).Rect;
        m_movingMarker = made.AddBox("Moving marker").Sized(100, 100).Rect;
        m_radialSpawner = made.AddBox("Arc").Sized(0, 0).At(0, -60).Add<RadialSpawner2D>();
        m_radialSpawner.m_template = new Template("Slot", static slot => slot.Sized(0, 0), isRect: true);
    }

    private void AddGrid(SceneObject made)
    {
        m_rewardScrollRect = made.AddBox("Rewards").Sized(1080, 760).At(0, 340).Hidden().Add(new ScrollView());
        var content = m_rewardScrollRect.Object.AddBox("Content").Span(0, 1, 1, 1).Pivot(0.5f, 1);
        m_rewardScrollRect.Content = content.Rect;
        m_rewardGrid = content.Add(new RewardGrid { CellSize = new Vector2(352, 380) });
    }

    private static CornerMarker AddMarker(SceneObject made, string icon, float side, float x)
    {
        var marker = made.AddPicture(icon, "ui/button_round").Anchor(side, 0).Pivot(0.5f, 0.5f).At(x, 130).Sized(200, 216);
        marker.Object.AddPicture("Icon", icon).Sized(130, 130).At(0, 8);
        return marker.Hidden().Object.Add<CornerMarker>();
    }
}
