using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>What a step holds in one of its two rows: locked, ready to be taken, or taken.</summary>
public sealed class MilestoneRewardUI : Component
{
    private const float BreakSeconds = 0.5f;

    private bool m_isPremium;
    private int m_milestone;
    private Action<int, bool>? m_onClickClaimCallback;
    private Picture m_chestImage = null!;
    private ItemRewardR650 m_itemReward = null!;
    private Button m_claimButton = null!;
    private SceneObject m_glow = null!;
    private SceneObject m_tickObj = null!;
    private SceneObject m_lockIcon = null!;
    private PrizeTooltip m_chestTooltip = null!;

    public static MilestoneRewardUI AddTo(SceneObject cell, string name, bool isPremium)
    {
        var made = cell.AddPicture(name, isPremium ? "gifts/card_today" : "ui/card").Anchor(0.5f, 0.5f).Sized(334, 216).Object;
        var slot = made.Add(new MilestoneRewardUI { m_isPremium = isPremium });
        slot.m_glow = made.AddPicture("Glow", "ui/glow", Color.FromHex("FFE27A")).Sized(330, 250).At(0, 12).Hidden().Object;
        var chest = made.AddButton("Chest", null, slot.OpenTooltip).Sized(176, 158).At(0, 10);
        slot.m_chestImage = chest.Get<Picture>()!;
        slot.m_chestImage.PreserveAspect = true;
        slot.m_chestTooltip = PrizeTooltip.AddTo(chest.Object);
        slot.m_itemReward = made.AddBox("Item").Sized(168, 168).At(0, 12).Add(new ItemRewardR650 { ShowsSingle = true });
        slot.m_itemReward.m_item = ShopBundleItem.AddSlot(slot.m_itemReward.Object);
        slot.m_claimButton = made.AddTextButton("Claim", "TID_GACHA_OPEN", slot.OnClickClaim, width: 380).Anchor(0.5f, 0).At(0, 26).Scaled(0.6f);
        slot.m_claimButton.IsMain = false;
        slot.m_tickObj = made.AddPicture("Taken", "ui/check").Anchor(1, 1).At(-44, -44).Sized(84, 84).Hidden().Object;
        slot.m_lockIcon = made.AddPicture("Lock", "icons/lock").Anchor(1, 1).At(-42, -46).Sized(70, 70).Hidden().Object;
        return slot;
    }

    public void SetupUI(int milestone, GiftConfig.GiftBucketReward[] rewards, Action<int, bool> claim)
    {
        (m_milestone, m_onClickClaimCallback) = (milestone, claim);
        m_claimButton.Object.StopTweens();
        m_claimButton.Transform.SetScale(0.6f);
        m_chestTooltip.SetPrizes(rewards);
        SetRewards(rewards);
        m_chestImage.Sprite = Pictures.Get(GameData.Instance?.BattlePassChestSprite);
    }

    public void SetRewards(GiftConfig.GiftBucketReward[] rewards)
    {
        m_itemReward.Object.SetActive(rewards.Length == 1);
        m_chestImage.Object.SetActive(rewards.Length != 1);
        if (rewards is [var single])
            m_itemReward.SetupUI(single);
    }

    public void UpdateUnlockStatus(bool isUnlocked, bool premiumUnlocked, bool isClaimed)
    {
        bool isLocked = !isUnlocked || (m_isPremium && !premiumUnlocked);
        ShowClaim(!isLocked && !isClaimed);
        m_tickObj.SetActive(!isLocked && isClaimed);
        m_lockIcon.SetActive(isLocked);
        m_chestImage.IsGrey = !isLocked && isClaimed;
    }

    public void OpenTooltip() => m_chestTooltip.Open();

    public void OnClickClaim() => m_onClickClaimCallback?.Invoke(m_milestone, m_isPremium);

    /// <summary>The second row was bought before the player's eyes.</summary>
    public void OnPremiumUnlock(bool isFinished)
    {
        if (!isFinished)
            return;
        m_lockIcon.SetActive(false);
        ParticleEffect.Spawn("lock_break", m_lockIcon.Transform.Position, Object);
        AudioWrapper.Instance.PostEvent("pass_lock_break");
        Object.Delay(BreakSeconds, () =>
        {
            m_tickObj.SetActive(false);
            ShowClaim(true);
            m_claimButton.Transform.SetScale(0);
            m_claimButton.Object.ScaleTo(0.6f, 0.2f).SetEase(Ease.OutBack);
        });
    }

    private void ShowClaim(bool isReady)
    {
        m_claimButton.Object.SetActive(isReady);
        m_glow.SetActive(isReady);
        // The button must not hide how much it is.
        foreach (var gift in new[] { m_chestImage.Object, m_itemReward.Object })
        {
            gift.At(0, isReady ? 32 : 10);
            gift.Transform.SetScale(isReady ? 0.78f : 1);
        }
    }
}
