using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Tells what is in a chest before it can be opened.</summary>
public sealed class PrizeTooltip : Component
{
    private const int FewPrizes = 5;

    private UITooltipSpawner m_bubble = null!;
    private GachaGiftItem[] m_prizes = [];
    private bool m_isReady;

    public static PrizeTooltip AddTo(SceneObject chest, UITooltipItem.OpenDirection direction = UITooltipItem.OpenDirection.Up) => chest.Add(new PrizeTooltip
    {
        m_bubble = chest.Add(new UITooltipSpawner { m_openDirection = direction, m_tooltipWidth = 520, Local = false, m_tailScale = 0.8f }),
    });

    public void SetPrizes(GiftConfig.GiftBucketReward[] rewards)
    {
        m_prizes = [.. RewardUtils.ConvertToGachaGiftItem(rewards)];
        m_isReady = false;
        m_bubble.CloseTooltip();
    }

    public void Open()
    {
        Sounds.ButtonPress();
        if (!m_isReady)
        {
            m_bubble.CustomizeGridSize(m_prizes.Length < FewPrizes ? 140 : 112);
            m_bubble.UpdateTooltip();
            m_bubble.SetRewards(m_prizes);
            m_isReady = true;
        }

        m_bubble.OpenTooltip();
    }
}
