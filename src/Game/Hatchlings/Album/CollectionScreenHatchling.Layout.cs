/*
 * Builds the two looks of a hatchling: the album card from the Card template, and the large stage
 * from MakeStage. Both store their parts in the same fields, and both get their gift, claim button
 * and tick from AddRewardColumn. Parts that only one look has stay null in the other, which is why
 * the updating code tests them. Many parts start hidden and are shown once Setup has brought a
 * model.
 */
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class CollectionScreenHatchling
{
    public const float CardHeight = 430;

    /// <summary>What a hatchling that is being dressed takes up, with its stand and its name.</summary>
    public const float StageHeight = 520;

    /// <summary>
    /// Decides between album and dressing behaviour through IsInAlbum. The template leaves it at
    /// the default, HatchlingCollection; MakeStage sets it.
    /// </summary>
    public ScriptLocaltion scriptLocaltion;

    /// <summary>
    /// Null on the stage, as are the other parts that only the card builds. The name label is made
    /// in both looks and so isn't nullable.
    /// </summary>
    private SceneObject? m_allUnlockedBackground;
    private Label m_nameText = null!;
    private Picture? m_unlockedBird;
    private SkeletonHatchlingGraphic? m_skeletonHatchling;
    private SceneObject? m_stand;
    private SceneObject? m_overlay;
    private Label? m_unlockText;
    private SceneObject? m_outfitContainer;
    private Picture? m_rewardImage;
    private Button? m_claimButton;
    private SceneObject? m_tick;
    private SceneObject? m_invitationIcon;
    private SceneObject? m_newBadgeCounter;
    private UITooltipSpawner? m_speechBubbleSpawner;
    private Picture? m_scene;

    /// <summary>The room's colour, as the light on the photo.</summary>
    public Color Light
    {
        // Moves the colour 45 percent of the way to white, so a channel of 0.2 becomes 0.56 and a
        // dark room still leaves the photo readable. The stage has no photo and ignores it.
        set => m_scene?.Color = Color.Lerp(value, Color.White, 0.45f);
    }

    public static Template Card { get; } = new("Hatchling", static made =>
    {
        made.Sized(1010, CardHeight);
        var card = made.Add<CollectionScreenHatchling>();
        made.AddPicture("Card", "album/card").Fill();
        // Stays hidden until DisplayCompleteBackground finds that the outfits are complete.
        card.m_allUnlockedBackground = made.AddPicture("Complete", "album/card_complete").Fill().Hidden().Object;
        // The whole card is one button; OnPointerClick decides whether a press opens the details,
        // invites, or explains the lock.
        made.Add(new Button { Shrink = 0.015f }).Clicked += card.OnPointerClick;
        card.AddPhoto(made);

        var shelf = made.AddPicture("Shelf", "album/slot").Span(0, 0, 1, 1, 300, 30, 184, 24).Object;
        card.m_outfitContainer = shelf.AddBox("Outfits").Sized(10, 10);
        // UpdateText shows this lock strip only when there is a reason to give, and writes the
        // reason into its label.
        card.m_overlay = shelf.AddPicture("Overlay", "ui/counter").At(0, -122).Sized(500, 108).Hidden().Object;
        card.m_overlay.AddPicture("Lock", "icons/lock").Anchor(0, 0.5f).At(48, 4).Sized(84, 84);
        card.m_unlockText = card.m_overlay.AddLabel("Text", "", 38, Kit.Cream).Fill(96, 12, 24, 10).Outlined(Kit.Brown, 5);
        card.m_unlockText.BestFit = true;

        var column = card.AddRewardColumn(made, 164, 330).Anchor(1, 0.5f).At(-98, -2);
        var badge = column.AddPicture("Invite", "ui/button_green").Anchor(0.5f, 0).At(0, 56).Sized(186, 112).Breathing(0.04f, 0.8f);
        var invite = badge.Object.AddText("Text", "TID_COLL_INVITE", 42).Fill(10, 28, 10, 12).Outlined(Color.FromHex("3C7A24"));
        invite.BestFit = true;
        invite.Wrap = false;
        // The invite badge itself is kept here, not a number: Setup shows it just while the
        // hatchling is invitable. It shares its place in the column with the claim button, which
        // needs all outfits owned.
        card.m_newBadgeCounter = badge.Object;
    }, isRect: true);

    /// <summary>The hatchling that is being dressed, large and alive, at the top of the popup.</summary>
    public static CollectionScreenHatchling MakeStage(SceneObject popup)
    {
        var made = popup.AddBox("Hatchling");
        // The location is set before any Setup, which reads it to choose the living figure over
        // the album picture.
        var stage = made.Add(new CollectionScreenHatchling { scriptLocaltion = ScriptLocaltion.HatchlingOutfitChoice });
        made.AddPicture("Glow", "ui/glow", Color.FromHex("FFF4CF")).Sized(820, 640).At(0, 20);
        // Figure, rays and name plate all hang from the stand, so FillStage can scale them
        // together. The reward column hangs from the outer box and keeps its size.
        var stand = stage.m_stand = made.AddBox("Stand").Anchor(0.5f, 0).Pivot(0.5f, 0).Sized(440, StageHeight);
        stand.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9B0")).Sized(540, 540).At(0, 20).Object.Add(new Spin { DegreesPerSecond = -6 });
        stand.AddPicture("Wood", "album/stand").Anchor(0.5f, 0).At(0, 110).Sized(440, 157);
        stage.m_skeletonHatchling = stand.AddBox("Figure").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 136).Sized(352, 343).Add<SkeletonHatchlingGraphic>();
        var plate = stand.AddPicture("Name", "ui/counter").Anchor(0.5f, 0).At(0, 48).Sized(400, 88);
        stage.m_nameText = plate.Object.AddLabel("Text", "", 54, Kit.Cream).Fill(20, 12, 20, 10).Outlined(Kit.Brown, 6);
        stage.m_nameText.BestFit = true;
        stage.m_nameText.Wrap = false;
        stage.AddRewardColumn(made, 176, 340).Anchor(1, 0.5f).At(-96, -20);
        stage.FillStage(StageHeight);
        return stage;
    }

    /// <summary>Whoever is being dressed grows with their stage.</summary>
    public void FillStage(float height)
    {
        Object.FillTop(height, 60, 56);
        // StageHeight is the height the stand was laid out for, so 520 gives a scale of 1 and 390
        // gives 0.75. Change the two together. A card has no stand and isn't scaled.
        m_stand?.Scaled(height / StageHeight);
    }

    private void AddPhoto(SceneObject made)
    {
        var photo = made.AddPicture("Photo", "album/photo").Anchor(0, 0.5f).At(160, 4).Sized(262, 374).Object;
        photo.Transform.LocalAngle = 1.5f;
        m_scene = photo.AddPicture("Scene", "album/photo_scene").Fill(16, 92, 16, 16);
        // The flat picture and the living figure below take the same place and size. ShowPicture
        // shows one and hides the other, so a change to one rectangle belongs in both.
        m_unlockedBird = photo.AddPicture("Picture").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 100).Sized(230, 236);
        m_unlockedBird.PreserveAspect = true;
        m_skeletonHatchling = photo.AddBox("Figure").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 100).Sized(230, 236).Add<SkeletonHatchlingGraphic>();
        photo.AddPicture("Tape", "album/tape_teal").Anchor(0.5f, 1).At(0, -2).Transform.LocalAngle = -4;
        m_nameText = photo.AddLabel("Name", "", 48, Kit.Brown).Span(0, 0, 1, 0, 14, 20, 14, -88);
        m_nameText.BestFit = true;
        m_nameText.Wrap = false;
    }

    /// <summary>
    /// Fills the reward fields and returns the column unplaced, so that card and stage can each
    /// anchor it. It must run before UpdateReward, which does nothing while the gift picture is
    /// null.
    /// </summary>
    private SceneObject AddRewardColumn(SceneObject made, float width, float height)
    {
        var column = made.AddBox("Reward").Sized(width, height);
        column.AddPicture("Light", "ui/glow", Color.FromHex("FFE39A")).Sized(width * 1.6f, width * 1.6f);
        m_rewardImage = column.AddPicture("Gift", "icons/present").Sized(132, 132);
        // Gift, claim button and tick all call ClaimReward, which picks the response from the
        // model and not from what was pressed.
        m_rewardImage.Object.Add(new Button()).Clicked += ClaimReward;
        // UpdateReward shows it only when the set is complete and its reward unclaimed.
        m_claimButton = column.AddButton("Claim", "ui/button_green", ClaimReward).Anchor(0.5f, 0).At(0, 56).Sized(width + 22, 112).Hidden();
        m_claimButton.IsMain = true;
        var claim = m_claimButton.Content!.Object.AddText("Text", "TID_BTN_CLAIM", 42).Fill(10, 28, 10, 12).Outlined(Color.FromHex("3C7A24"));
        claim.BestFit = true;
        claim.Wrap = false;
        var tick = column.AddPicture("Tick", "album/complete").Sized(140, 140).Hidden();
        tick.Object.Add(new Button()).Clicked += ClaimReward;
        m_tick = tick.Object;
        // Marks the last hatchling of a room while it isn't owned; UpdateText shows it, and never
        // for seasonal ones.
        m_invitationIcon = column.AddPicture("Letter", "album/invitation").Anchor(1, 1).At(-20, -34).Sized(92, 77).Hidden().Object;
        m_speechBubbleSpawner = column.Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Left, m_tooltipDuration = 3, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 46, m_tooltipWidth = 520,
        });
        return column;
    }
}
