using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Shows one configured reward in a slot as the shop has them.</summary>
public sealed class ItemRewardR650 : Component
{
    private const float OutfitScale = 0.5f;

    public ShopBundleItem m_item = null!;

    /// <summary>Takes the place of the plain number when it isn't empty.</summary>
    public string m_overrideAmountFormat = "";

    private SceneObject? m_outfit;

    /// <summary>Says "1", too.</summary>
    public bool ShowsSingle { get; init; }

    public static bool ShowCounterText(ItemTypes type, LevelBoundItemTypes levelBoundType) => type switch
    {
        ItemTypes.LevelBoundInventoryItem => levelBoundType != LevelBoundItemTypes.ExtraMoves,
        ItemTypes.QuestKey or ItemTypes.DummySeasonalDeco or ItemTypes.DummySeasonalTrophy => false,
        _ => true,
    };

    public void SetupUI(GiftConfig.GiftBucketReward reward)
    {
        m_outfit?.Remove();
        m_outfit = null;
        m_item.IconImage.Enabled = true;
        bool hasCounter = ShowCounterText(reward.type, reward.levelBound);
        m_item.ShowCounter(hasCounter);
        if (hasCounter && ChestUnboxer.IsTimedItem(reward.type))
        {
            m_item.MinutesEnabledForUnlimitedLives = true;
            m_item.SetItemType(true, false);
            var (textId, amount) = RewardTimes.Describe(reward.min);
            m_item.TextDescription(textId, amount);
        }
        else if (hasCounter && reward.min < 2 && !ShowsSingle)
        {
            m_item.ShowCounter(false);
        }
        else if (hasCounter)
        {
            m_item.SetItemType(false, false);
            m_item.Text = StringUtils.Format(m_overrideAmountFormat.Length > 0 ? m_overrideAmountFormat : "{0}", reward.min);
        }

        if (reward.type == ItemTypes.Outfit)
            ShowOutfit(reward);
        else
            m_item.Icon = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(reward.type, reward.levelBound, reward.stringId));
    }

    private void ShowOutfit(GiftConfig.GiftBucketReward reward)
    {
        var view = m_outfit = PopupManager.Instance!.ChestUnboxer.SetupRewardTuple(RewardUtils.ConvertToGachaGiftItem([reward])[0]).go;
        view.Get<IRewardItem>()!.ShowText(false);
        view.SetParent(m_item.Object, keepWorldPlace: false);
        view.Transform.SetScale(OutfitScale);
        m_item.ShowCounter(false);
        m_item.IconImage.Enabled = false;
    }
}
