using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;

namespace Plumora.Game.LiveEvents;

/// <summary>A stone of the road, with the gift that may lie on it.</summary>
public sealed class TreasureHuntStepItem : Component
{
    private const float GiftScale = 0.66f;
    private const float TakenScale = 1.1f;
    private const float GiftHeight = 62;

    private SceneObject stepImage = null!;
    private TreasureHuntBoardRewarditem m_rewardItem = null!;
    private GiftConfig.GiftBucketReward? m_reward;

    /// <summary>The gift was taken on this lap.</summary>
    public bool IsClaimed { get; private set; }

    /// <summary>What whoever lands here gets; none when there is nothing, or nothing any more.</summary>
    public GiftConfig.GiftBucketReward? Reward => IsClaimed ? null : m_reward;

    public static TreasureHuntStepItem AddTo(SceneObject parent, int number)
    {
        var made = parent.AddBox("Step " + number).Sized(132, 104);
        var step = made.Add<TreasureHuntStepItem>();
        step.stepImage = made.AddPicture("Stone", number == 0 ? "treasureHunt/step_start" : "treasureHunt/step").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 0).Object;
        step.m_rewardItem = TreasureHuntBoardRewarditem.AddTo(made, "Gift");
        step.Place();
        step.m_rewardItem.Object.SetActive(false);
        return step;
    }

    public void SetReward(GiftConfig.GiftBucketReward? reward)
    {
        m_reward = reward;
        IsClaimed = false;
        m_rewardItem.Object.SetActive(reward != null);
        if (reward == null)
            return;
        Place();
        m_rewardItem.ResetUI();
        m_rewardItem.SetupUI(reward, reward.min, showCounter: false);
    }

    /// <summary>The gift is taken, in front of everything else.</summary>
    public void ShowRewardAnim(SceneObject layer)
    {
        if (Reward is not { } reward)
            return;
        IsClaimed = true;
        m_rewardItem.Object.SetParent(layer);
        m_rewardItem.Object.MakeLast();
        // Small as it lay there, it would be lost in front of the hatchling.
        m_rewardItem.Object.ScaleTo(TakenScale, 0.1f);
        m_rewardItem.ShowRewardAnim(reward);
    }

    public void OnHatchlingGrounded(float down, float up) =>
        stepImage.ScaleTo(new Vector3(1, 0.9f, 1), down).OnComplete(() => stepImage.ScaleTo(1, up));

    private void Place()
    {
        if (m_rewardItem.Object.Parent != Object)
            m_rewardItem.Object.SetParent(Object, keepWorldPlace: false);
        m_rewardItem.Anchor(0.5f, 0.5f).At(0, GiftHeight).Scaled(GiftScale);
    }
}
