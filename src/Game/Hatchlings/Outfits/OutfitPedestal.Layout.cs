using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class OutfitPedestal
{
    private static readonly string[] s_rarityPictures = ["common", "rare", "epic", "legendary"];
    private static readonly string[] s_framePictures = ["bronze", "silver", "gold"];

    private readonly SceneObject[] m_rarities = new SceneObject[s_rarityPictures.Length];
    private readonly Color m_lockedOutline = Color.FromHex("C62F1E");
    private readonly Color m_lockedColor = Color.FromHex("FFE3DA");

    private Picture m_outfitIcon = null!;
    private Picture m_pedestalImage = null!;
    private SceneObject? m_newBadge;
    private Label? m_bonus;
    private SceneObject? m_bonusIcon;
    private Label? m_linearCost, m_seasonCost, m_goldCost;
    private Button? m_freeButton;
    private Button? m_craftButton;
    private Button? m_levelUpOutfitButton;
    private Label? m_levelUpOutfitLinearCost, m_levelUpOutfitSeasonCost, m_levelUpOutfitGoldCost;
    private SceneObject? m_tick;
    private SceneObject? m_lock;
    private SceneObject?[] m_frames = [];
    private UITooltipSpawner? m_speechBubbleParent;

    /// <summary>On a card of the album: it is only looked at.</summary>
    public static Template Small { get; } = new("Outfit", made =>
    {
        made.Sized(146, 146);
        var pedestal = made.Add<OutfitPedestal>();
        pedestal.m_pedestalImage = made.AddPicture("Pedestal", "album/pedestal").Fill();
        made.AddPicture("Light", "ui/glow", Color.FromHex("FFF6DC").WithAlpha(0.85f)).Sized(150, 150).At(0, 4);
        pedestal.m_outfitIcon = made.AddPicture("Icon").Sized(124, 124).At(0, 8);
        pedestal.m_outfitIcon.PreserveAspect = true;
        pedestal.m_frames = AddFrames(made, 0.52f);
        pedestal.AddRarities(made, 46, new Vector2(20, -18));
        pedestal.m_newBadge = made.AddPicture("New", "album/new").Anchor(1, 1).At(-12, -10).Sized(54, 57).Breathing(0.08f, 0.7f).Hidden().Object;
    }, isRect: true);

    /// <summary>Where outfits are put on, made and improved: the hatchling stands on what it costs.</summary>
    public static Template Large { get; } = new("Outfit", made =>
    {
        made.Sized(316, 430);
        var pedestal = made.Add<OutfitPedestal>();
        pedestal.m_pedestalImage = made.AddPicture("Pedestal", "album/pedestal_tall").Fill();
        var touch = made.Add(new Button { Shrink = 0.02f });
        touch.Clicked += pedestal.OnOutfitSelect;
        made.AddPicture("Light", "album/light").Sized(286, 310).At(0, 52);
        pedestal.m_outfitIcon = made.AddPicture("Icon").Sized(262, 262).At(0, 48);
        pedestal.m_outfitIcon.PreserveAspect = true;
        pedestal.m_frames = AddFrames(made, 1);
        pedestal.AddRarities(made, 78, new Vector2(36, -34));
        pedestal.m_bonusIcon = made.AddPicture("Bonus", "icons/outfit_bonus").Anchor(1, 1).At(-46, -50).Sized(84, 84).Object;
        pedestal.m_bonus = made.AddLabel("Bonus number", "", 40, Kit.Cream).Anchor(1, 1).At(-44, -92).Sized(110, 54).Outlined(Kit.Brown, 7);
        pedestal.m_newBadge = made.AddPicture("New", "album/new").Anchor(1, 0.5f).At(-22, 40).Breathing(0.08f, 0.7f).Hidden().Object;
        pedestal.m_tick = made.AddPicture("Tick", "album/complete").Anchor(1, 1).At(-44, -52).Sized(104, 104).Hidden().Object;
        pedestal.m_lock = made.AddPicture("Lock", "icons/lock").Anchor(0.5f, 0).At(0, 66).Sized(96, 96).Hidden().Object;
        pedestal.m_lock.Add(new Button()).Clicked += pedestal.OpenTooltip;
        pedestal.AddButtons(made);
        var tooltip = pedestal.m_speechBubbleParent = made.Add<UITooltipSpawner>();
        tooltip.m_tooltipDuration = 4;
        tooltip.m_tooltipTextColor = Kit.Brown;
        tooltip.m_tooltipTextSize = 44;
        tooltip.m_tooltipWidth = 450;
        tooltip.SetupButton(Color.White, 48, 380, 128);
        tooltip.Local = false;
    }, isRect: true);

    /// <summary>What the levels 1 to 3 look like around a pedestal; all hidden.</summary>
    public static SceneObject[] AddFrames(SceneObject parent, float scale) => Array.ConvertAll(s_framePictures, name =>
    {
        var frame = parent.AddPicture("Level " + name, "album/frame_" + name).Fill(-3, -3, -3, -3).Hidden();
        frame.Object.AddPicture("Stars", "album/stars_" + name).Anchor(0.5f, 1).At(0, -4 * scale).Scaled(scale);
        return frame.Object;
    });

    private void AddRarities(SceneObject made, float size, Vector2 place)
    {
        for (int i = 0; i < m_rarities.Length; i++)
            m_rarities[i] = made.AddPicture("Rarity", "album/rarity_" + s_rarityPictures[i]).Anchor(0, 1).At(place.X, place.Y).Sized(size, size * 1.05f).Hidden().Object;
    }

    private void AddButtons(SceneObject made)
    {
        m_freeButton = AddFoot(made, "Free", "green", OnOutfitCraft);
        m_freeButton.IsMain = true;
        var free = m_freeButton.Content!.Object.AddText("Text", "TID_BTN_FREE", 48).Fill(20, 30, 20, 14).Outlined(Color.FromHex("3C7A24"));
        free.BestFit = true;
        free.Wrap = false;

        m_craftButton = AddFoot(made, "Craft", "green", OnOutfitCraft);
        var costs = AddCosts(m_craftButton);
        m_linearCost = AddCost(costs, "Tokens", "icons/crafting_token");
        m_seasonCost = AddCost(costs, "Season", "icons/crafting_event_token");
        m_goldCost = AddCost(costs, "Coins", "icons/coin");

        m_levelUpOutfitButton = AddFoot(made, "Level up", "blue", OnOutfitLevelUp);
        costs = AddCosts(m_levelUpOutfitButton);
        m_levelUpOutfitLinearCost = AddCost(costs, "Tokens", "icons/crafting_token");
        m_levelUpOutfitSeasonCost = AddCost(costs, "Season", "icons/crafting_event_token");
        m_levelUpOutfitGoldCost = AddCost(costs, "Coins", "icons/coin");
    }

    /// <summary>Side by side they are wider than the foot.</summary>
    private const float ScaleOfThreeCosts = 0.72f;

    private static Button AddFoot(SceneObject made, string name, string color, Action clicked) =>
        made.AddButton(name, "ui/button_" + color, clicked).Anchor(0.5f, 0).At(0, 66).Sized(304, 122).Hidden();

    /// <summary>What can't be paid has no button below it, only this plate.</summary>
    private static SceneObject AddCosts(Button button)
    {
        button.Content!.Object.AddPicture("Plate", "ui/counter").Fill(4, 20, 4, 12).Hidden();
        return button.Content.Object.AddRow("Costs", 8).Fill(16, 22, 16, 8).Object;
    }

    private static Label AddCost(SceneObject costs, string name, string icon)
    {
        var cost = costs.AddRow(name, 2).Sized(100, 60);
        cost.FitWidth = true;
        cost.Object.AddPicture("Icon", icon).Sized(44, 44);
        var label = cost.Object.AddLabel("Number", "", 36, Kit.Cream).Sized(60, 56).Outlined(Kit.Brown, 6);
        label.Wrap = false;
        label.Object.Add(new FitToText { Label = label, FitHeight = false });
        return label;
    }
}
