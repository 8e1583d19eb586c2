using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>What a reward looks like, and where it belongs.</summary>
public sealed partial class ChestUnboxer
{
    /// <summary>The types whose count is minutes.</summary>
    public static bool IsTimedItem(ItemTypes type) =>
        type == ItemTypes.UnlimitedLives || IsTempBooster(type) || IsMicroMissionBooster(type) || IsBattlePassBooster(type);

    public static bool IsTempBooster(ItemTypes type) =>
        type is ItemTypes.PreGameBoosterPyrraVexelTemp or ItemTypes.PreGameBoosterPyrraThudraTemp or ItemTypes.PreGameBoosterPyrraVexelThudraTemp;

    public static bool IsMicroMissionBooster(ItemTypes type) => type is ItemTypes.MicroMissionBoost2 or ItemTypes.MicroMissionBoost3;

    public static bool IsBattlePassBooster(ItemTypes type) => type == ItemTypes.BattlePassTokenDoubler;

    /// <summary>Decorations are revealed in their room.</summary>
    public static List<GachaGiftItem> GetFilteredRewards(GachaGiftItem[] rewards) =>
        [.. rewards.Where(static item => item.type != ItemTypes.Decoration)];

    /// <summary>Comes slower and larger: a quest key, or a precious outfit that is new to the player.</summary>
    public static bool IsSpecialItem(RewardTuple pair) => pair.data is { } item && (item.type == ItemTypes.QuestKey
        || NewOutfit(item) is { rarity2: OutfitInfo.Rarity2.Epic or OutfitInfo.Rarity2.Legendary });

    public static void CheckNewOutfit(GachaGiftItem? item)
    {
        if (item is not { type: ItemTypes.Outfit, replacedItem: null })
            return;
        if (Inventory.Instance?.GetOutfitItem(item.stringId) != null)
            GameProgress.Instance!.AddToNewOutfitIds(item.stringId);
        EventManager.SendSimpleEvent(Events.NewOutfitGained);
    }

    /// <summary>A new view of the item below the presenter. Whoever only wants a picture puts it elsewhere.</summary>
    public RewardTuple SetupRewardTuple(GachaGiftItem item)
    {
        UIRect left = m_cornerLeftBottom.Rect, right = m_cornerRightBottom.Rect;
        return new RewardTuple(item.type switch
        {
            ItemTypes.Outfit => SetupOutfitReward(item, m_templateOutfitReward, Object, null, left),
            ItemTypes.QuestKey => SetupGenericReward(this, item, m_templateGenericReward, Object, null, right, FindLock(), null, null),
            ItemTypes.DummySeasonalDeco => SetupGenericReward(this, item, m_templateSeasonalDecoReward, Object, null, right, null, null, null),
            _ => SetupGenericReward(this, item, m_templateGenericReward, Object, null, right, null, left, m_cornerGachaBottom.Rect),
        }, item);
    }

    public static SceneObject SetupOutfitReward(
        GachaGiftItem item, Template template, SceneObject parent, SceneObject? collectionButton, UIRect? lowerLeft)
    {
        var view = template.Copy<GachaOutfitRewardItem>(parent);
        var hatchling = string.IsNullOrEmpty(item.stringId) ? null : IslandData.Instance?.GetHatchlingInfoByOutfitId(item.stringId);
        view.SetOutfitInfo(hatchling, item.stringId ?? "");
        view.FlyAwayTarget = collectionButton?.Transform as UIRect ?? lowerLeft;
        return view.Object;
    }

    public static SceneObject SetupGenericReward(
        ChestUnboxer presenter, GachaGiftItem item, Template template, SceneObject parent, SceneObject? playButton,
        UIRect lowerRight, UIRect? questChest, UIRect? lowerLeft, UIRect? gacha)
    {
        var view = template.Copy<GachaRewardItem>(parent);
        var data = GameData.Instance!;
        view.Icon = Pictures.Get(data.GetInventoryItemSprite(item.type, item.levelBoundType, item.stringId));
        view.Text = data.GetInventoryItemNameTextId(item.type, item.levelBoundType);
        view.TextCounter = item.count > 0 ? item.count.ToString(CultureInfo.InvariantCulture) : "";
        view.ShowTempBoosterIcon(IsTempBooster(item.type));
        view.SetGlow(GlowOf(item.type));
        Describe(view, item);
        view.ShowCounter(HasCounter(item));
        if (item.type == ItemTypes.DummySeasonalTrophy)
        {
            view.GraphicsRoot.SetActive(false);
            view.TrophyRoot.SetActive(true);
            view.TrophyImage.Sprite = view.Icon;
            view.TrophyRank.Text = $"{Localizer.Localize("TID_RANK")} {item.count}";
        }

        if (item.type == ItemTypes.DummySeasonalDeco)
        {
            view.Icon = RoomCatalogue.PictureOfGift(item.stringId) ?? view.Icon;
            SetupMovingMarkerForSeasonalDeco(item.stringId, presenter);
        }

        var bar = StatusBar;
        view.FlyAwayTarget = item.type switch
        {
            ItemTypes.HardCoin => bar.GemCountTransform,
            ItemTypes.BirdCoin => bar.CoinsCountTransform,
            ItemTypes.UnlimitedLives => bar.LifeCountTransform,
            ItemTypes.CraftingToken => bar.CraftCountTransform,
            ItemTypes.GachaToken or ItemTypes.GachaTokenGood or ItemTypes.GachaTokenHelp =>
                IslandMenus.Instance?.m_gachaButton?.Transform as UIRect ?? gacha ?? lowerRight,
            ItemTypes.QuestKey => questChest,
            ItemTypes.DummySeasonalDeco => presenter.m_movingMarker,
            ItemTypes.DummySeasonalTrophy => lowerLeft,
            _ => playButton?.Transform as UIRect ?? lowerRight,
        };
        return view.Object;
    }

    /// <summary>Over the decoration that the gift brings; where the room has none, in the presenter's middle.</summary>
    public static void SetupMovingMarkerForSeasonalDeco(string? decorationId, ChestUnboxer presenter)
    {
        var decoration = presenter.World.Scenes.Roots.SelectMany(root => root.GetAllBelow<Decoration>(includeHidden: true))
            .FirstOrDefault(placed => placed.m_giftItemId == decorationId);
        if (decoration == null)
        {
            presenter.m_movingMarker.LocalPosition = Vector3.Zero;
            return;
        }

        presenter.MoveMarkerOver(decoration.Transform.Position + decoration.ColliderCenter);
    }

    public bool IsMarkerTarget(UIRect target) => CornerMarkers.Any(marker => marker.Object == target.Object);

    public static bool IsGemCounter(UIRect target) => target.Object == StatusBar.GemCountTransform.Object;

    public static bool IsLifeCounter(UIRect target) => target.Object == StatusBar.LifeCountTransform.Object;

    public static bool IsCoinsCounter(UIRect target) => target.Object == StatusBar.CoinsCountTransform.Object;

    public static bool IsCraftCounter(UIRect target) => target.Object == StatusBar.CraftCountTransform.Object;

    public static bool IsOutfitBonusCounter(UIRect target) => target.Object == StatusBar.OutfitBonusCountTransform.Object;

    public static bool IsPartOfStatusBar(UIRect target) =>
        IsGemCounter(target) || IsLifeCounter(target) || IsCoinsCounter(target) || IsCraftCounter(target) || IsOutfitBonusCounter(target);

    /// <summary>The next lock of the quest's chest, where one stands in the scene.</summary>
    private UIRect FindLock()
    {
        if (World.Scenes.FindComponent<QuestChest>()?.NextLockPosition is not { } next)
            return m_questChestUnboxPosition;
        MoveMarkerOver(next.Position);
        return m_movingMarker;
    }

    private void MoveMarkerOver(Vector3 thing)
    {
        var seen = Camera.Main.WorldToViewport(thing);
        var place = PopupManager.Instance!.PopupCamera.ViewportToWorld(new Vector2(seen.X, seen.Y));
        m_movingMarker.LocalPosition = Rect.FromWorld(place) with { Z = 0 };
    }

    /// <summary>The catalogue's entry of an outfit that isn't shown as a duplicate; none for one that nobody knows.</summary>
    private static OutfitInfo? NewOutfit(GachaGiftItem? item) =>
        item is { type: ItemTypes.Outfit, replacedItem: null, stringId: { Length: > 0 } id } ? IslandData.Instance?.GetOutfitInfo(id) : null;

    private static int GlowOf(ItemTypes type) => type switch
    {
        ItemTypes.PreGameBoosterPyrraAndVexel or ItemTypes.PreGameBoosterThudra or ItemTypes.BoosterHammer => 1,
        ItemTypes.PreGameBoosterPyrraVexelThudra or ItemTypes.BoosterHulvar or ItemTypes.BoosterColorRemover => 2,
        ItemTypes.QuestKey => 3,
        _ => 0,
    };

    private static bool HasCounter(GachaGiftItem item) => !IsTimedItem(item.type)
        && item.type is not (ItemTypes.DummySeasonalDeco or ItemTypes.DummySeasonalTrophy or ItemTypes.QuestKey)
        && (item.type != ItemTypes.LevelBoundInventoryItem || item.levelBoundType != LevelBoundItemTypes.ExtraMoves);

    private static void Describe(GachaRewardItem view, GachaGiftItem item)
    {
        var (textId, amount) = item.type switch
        {
            _ when IsTimedItem(item.type) => RewardTimes.Describe(item.count),
            ItemTypes.PreGameBoosterPyrraAndVexel or ItemTypes.PreGameBoosterThudra or ItemTypes.PreGameBoosterPyrraVexelThudra =>
                ("TID_PREGAME_BOOSTER_LABEL_INFO", -1),
            ItemTypes.LevelBoundInventoryItem when item.levelBoundType != LevelBoundItemTypes.None => ("TID_BOOSTER_FOR_NEXT_LEVEL_INFO", -1),
            _ => ("", -1),
        };
        view.TextDescription(textId, amount);
        if (item.type is ItemTypes.DummySeasonalDeco or ItemTypes.DummySeasonalTrophy)
            view.Text = "";
    }
}
