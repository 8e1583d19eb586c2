using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>A milestone: what it takes, how far that is, and the chest that waits there.</summary>
public sealed partial class SBMilestoneEntryView : CellView
{
    private SBMilestoneScrollerData m_data = new();
    private Action<SBMilestoneEntryView>? m_claimCallback;
    private bool m_updatePrizes;

    public GachaGiftItem[] Prizes { get; private set; } = [];

    public void Populate(SBMilestoneScrollerData data, string chestSkin, Action<SBMilestoneEntryView> claim)
    {
        (m_data, m_claimCallback) = (data, claim);
        m_chestImage.SetSkin(chestSkin);
        UpdateUI();
        m_updatePrizes = false;
    }

    public void UpdateUIAfterClaim() => UpdateUI();

    public void UpdateUI()
    {
        bool isLocked = m_data is { isFinished: false, isProcessing: false };
        m_textMilestoneLevel.Text = (m_data.milestoneIndex + 1).ToString(CultureInfo.InvariantCulture);
        m_requirementGroup.SetActive(!isLocked);
        m_lockGroup.SetActive(isLocked);
        m_bgImage.Color = m_data.isProcessing ? s_bgProcessing : s_bgFinished;
        m_claimButton.Object.SetActive(m_data is { isFinished: true, isClaimed: false });
        m_claimedObject.SetActive(m_data is { isFinished: true, isClaimed: true });
        m_chestImage.SetAnimation(0, m_data is { isFinished: true, isClaimed: true } ? "Open" : m_data.isFinished ? "Rattle" : "NoAnimation", true);
        m_filledNote.SetActive(!isLocked);
        m_fillBar?.SetActive(m_data.isFinished);
        SetEntryGrey(isLocked);
        if (!isLocked)
            UpdateRequirementEntry();
    }

    public void UpdateRequirementEntry()
    {
        var needed = m_data.milestoneEntry.requirements;
        for (int i = 0; i < m_requirementEntryView.Length; i++)
        {
            m_requirementEntryView[i].Object.SetActive(i < needed.Length);
            if (i < needed.Length)
                m_requirementEntryView[i].Populate(needed[i]);
        }
    }

    public void SetEntryGrey(bool isGrey) => (m_chestImage.IsGrey, m_bgImage.IsGrey) = (isGrey, isGrey);

    public void OnClickClaim()
    {
        Sounds.ButtonPress();
        m_claimCallback?.Invoke(this);
    }

    public void OnClickChest()
    {
        Sounds.ButtonPress();
        if (m_data is { isFinished: true, isClaimed: true })
            Say("TID_SB_MS_CHEST_CLAIMED");
        else if (m_data.isFinished || m_data.isProcessing)
            ShowRewardTooltip();
        else
            Say("TID_SB_MS_CHEST_LOCKED");
    }

    public void ShowRewardTooltip()
    {
        if (!m_updatePrizes)
        {
            m_updatePrizes = true;
            ResetPrizes();
        }

        m_tooltip.OpenTooltip();
    }

    public void ResetPrizes()
    {
        if (m_data.milestoneEntry.rewards.Length == 0)
            return;
        Prizes = [.. RewardUtils.ConvertToGachaGiftItem(m_data.milestoneEntry.rewards)];
        m_tooltip.TooltipTID = "";
        m_tooltip.UpdateTooltip();
        m_tooltip.SetRewards(Prizes);
    }

    private void Say(string textId)
    {
        m_tooltip.TooltipTID = textId;
        m_tooltip.UpdateTooltip();
        m_updatePrizes = false;
        m_tooltip.OpenTooltip();
    }
}
