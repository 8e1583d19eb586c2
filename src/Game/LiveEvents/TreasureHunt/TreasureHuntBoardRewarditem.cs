using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.LiveEvents;

/// <summary>A gift as it lies on the road, and as it drops into the chest.</summary>
public sealed class TreasureHuntBoardRewarditem : Component
{
    private const float Rise = 90;

    public float FLY_TIME = 1;

    private ShopBundleItem m_item = null!;
    private OpacityGroup m_itemCanvasGroup = null!;

    /// <summary>Of an amount, in place of the usual ones; empty for those.</summary>
    public string OverrideAmountFormat { get; set; } = "";

    public static TreasureHuntBoardRewarditem AddTo(SceneObject parent, string name)
    {
        var made = parent.AddBox(name).Sized(168, 168);
        var reward = made.Add<TreasureHuntBoardRewarditem>();
        reward.m_item = ShopBundleItem.AddSlot(made);
        reward.m_itemCanvasGroup = reward.m_item.Object.Add(new OpacityGroup { BlocksPointer = false });
        return reward;
    }

    public void SetupUI(GiftConfig.GiftBucketReward reward, int amount, bool showCounter)
    {
        ShowTextCounter(reward, amount, showCounter);
        bool isOutfit = reward.type == ItemTypes.Outfit;
        m_item.IconImage.Enabled = !isOutfit;
        if (isOutfit)
        {
            m_item.Text = "";
            m_item.DisplayOutfit(reward);
        }
        else
        {
            m_item.Icon = Pictures.Get(GameData.Instance?.GetInventoryItemSprite(reward.type, reward.levelBound, reward.stringId));
        }
    }

    public void ShowTextCounter(GiftConfig.GiftBucketReward reward, int amount, bool showCounter)
    {
        if (!showCounter)
        {
            m_item.ShowCounter(false);
            return;
        }

        bool isTimed = ChestUnboxer.IsTimedItem(reward.type);
        m_item.SetItemType(isTimed, changeLayout: false);
        if (isTimed)
        {
            m_item.MinutesEnabledForUnlimitedLives = true;
            var (textId, number) = RewardTimes.Describe(amount);
            m_item.TextDescription(textId, number);
            return;
        }

        string format = OverrideAmountFormat.Length > 0 ? OverrideAmountFormat : reward.type == ItemTypes.TreasureHuntPointBoost ? "X{0}" : "{0}";
        m_item.Text = StringUtils.Format(format, amount);
    }

    public void ResetUI()
    {
        m_itemCanvasGroup.Opacity = 1;
        m_item.Object.StopTweens();
        m_item.Transform.LocalPosition = Vector3.One;
        m_item.Transform.LocalScale = Vector3.One;
    }

    /// <summary>Says how much it was, and goes.</summary>
    public void ShowRewardAnim(GiftConfig.GiftBucketReward reward)
    {
        ShowTextCounter(reward, reward.min, showCounter: true);
        var item = m_item.Object;
        float top = item.Transform.LocalPosition.Y + Rise;
        item.MoveLocalY(top, 0.25f).SetDelay(0.1f);
        Object.Delay(0.4f, () =>
        {
            item.FadeTo(0, 0.2f);
            item.MoveLocalY(top - 50, 0.2f);
            item.ScaleTo(0, 0.25f);
            Object.Delay(0.2f, () => Object.SetActive(false));
        });
    }

    public void FlyToChest(SceneObject target, Action? arrived) =>
        HuntFlight.PopAndFly(Object, m_item.Object, target, FLY_TIME, "event_puff", () => arrived?.Invoke());
}
