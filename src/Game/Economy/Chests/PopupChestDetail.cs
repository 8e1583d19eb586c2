using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Quests;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>What a chest may hold: one that keys open, that of a quest, or those at the bottom of a dive.</summary>
public sealed partial class PopupChestDetail : PopupBase
{
    private const int RewardsInChest = 3;

    private GachaBox? m_gachaBox;
    private ItemTypes m_gachaType;
    private bool m_eventMode;
    private bool m_inactiveEventMode;
    private bool m_diveChestOpen;
    private bool m_diveGrandChest;
    private bool isDebug;
    private Action? m_onPlayEvent;

    private bool IsGacha => !m_eventMode && !m_diveChestOpen;

    public void Open(GachaBox gachaBox)
    {
        SetMode(gachaBox.GachaType);
        m_gachaBox = gachaBox;
        Open();
    }

    /// <summary>Without a quest that runs, it says that there is none.</summary>
    public void Open(CompleteLevelsQuest? quest, Action? onPlayEvent)
    {
        SetMode(ItemTypes.Unknown);
        m_eventMode = true;
        m_inactiveEventMode = quest is not { IsActive: true };
        m_onPlayEvent = onPlayEvent;
        Open();
    }

    /// <summary>The callback runs once, when the popup has closed.</summary>
    public void DiveChestOpen(bool isGrandChest, Action? onExitClosing)
    {
        SetMode(ItemTypes.Unknown);
        m_diveChestOpen = true;
        m_diveGrandChest = isGrandChest;
        m_onExitClosing = onExitClosing;
        Open();
    }

    /// <summary>Each time the next kind of chest.</summary>
    public override void DebugOpen()
    {
        isDebug = true;
        World.Slot<DebugWalk>().Counter++;
        Open();
    }

    public void DebugSetGachaType(ItemTypes itemType, bool isEventMode)
    {
        m_gachaType = itemType;
        m_eventMode = isEventMode;
    }

    public void OnButtonBuy()
    {
        if (IsClosing)
            return;
        AudioWrapper.Instance.PostEvent("ui_buyitem");
        var box = m_gachaBox;
        Close(() => box?.OnButtonBuy());
    }

    public void OnButtonPlayEvent()
    {
        if (IsClosing)
            return;
        Sounds.ButtonPress();
        if (m_onPlayEvent is { } play)
        {
            m_onPlayEvent = null;
            Close(play);
        }
        else
        {
            PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()!.PlayEvent();
        }
    }

    public void OnButtonInfo()
    {
        PopupLootboxInfo.Mode? mode = m_gachaType switch
        {
            ItemTypes.GachaToken => PopupLootboxInfo.Mode.BasicChest,
            ItemTypes.GachaTokenGood => PopupLootboxInfo.Mode.PremiumChest,
            ItemTypes.GachaTokenHelp => PopupLootboxInfo.Mode.HelpChest,
            _ => null,
        };
        if (mode == null || PopupManager.Instance!.GetPopup<PopupLootboxInfo>() is not { } rates)
            return;
        Sounds.ButtonPress();
        rates.SetMode(mode.Value);
        rates.Open();
    }

    protected override void UpdateView()
    {
        int shown = isDebug ? World.Slot<DebugWalk>().Counter % m_gachaInfo.Count : CalcGachaInfoIndex();
        isDebug = false;
        for (int i = 0; i < m_gachaInfo.Count; i++)
            m_gachaInfo[i].Show(i == shown);
        m_buttonInfo.Object.SetActive(m_gachaType is ItemTypes.GachaToken or ItemTypes.GachaTokenGood or ItemTypes.GachaTokenHelp);
        m_inactiveEventExplanation.SetActive(m_inactiveEventMode);
        m_playEventButton.Object.SetActive(m_eventMode && !m_inactiveEventMode);
        m_buyButton.Object.SetActive(IsGacha && m_gachaType != ItemTypes.Unknown);
        if (IsGacha && GameConfig.GetGachaPrice(m_gachaType) is { } price)
        {
            m_gachaPrice.Label = price.count.ToString(CultureInfo.InvariantCulture);
            m_gachaPrice.Icon = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(price.coinsType, LevelBoundInventoryItem.LevelBoundItemTypes.None, ""));
        }

        if (m_gachaType is ItemTypes.GachaToken or ItemTypes.GachaTokenGood)
            m_contentDescription.SetText("TID_GACHA_LOOT_AMOUNT_DESCRIPTION", RewardsInChest);
        else
            m_contentDescription.SetText("TID_LBL_MAY_CONTAIN");
    }

    private void SetMode(ItemTypes type)
    {
        m_gachaType = type;
        m_gachaBox = null;
        m_eventMode = m_inactiveEventMode = m_diveChestOpen = m_diveGrandChest = false;
        m_onPlayEvent = null;
    }

    private int CalcGachaInfoIndex() => m_gachaType switch
    {
        ItemTypes.GachaTokenGood => 1,
        ItemTypes.GachaToken => 0,
        ItemTypes.GachaTokenHelp => 5,
        ItemTypes.Unknown when m_diveChestOpen => m_diveGrandChest ? 6 : 7,
        ItemTypes.Unknown => QuestManager.Instance?.CurrentCampaignData is not { } campaign ? 2 : campaign.IsOffSeason ? 4 : 3,
        _ => -1,
    };

    private sealed class DebugWalk
    {
        public int Counter;
    }
}
