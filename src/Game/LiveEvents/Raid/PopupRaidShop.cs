/*
 * Fills the raid shop with the running raid's items, two to a row, and keeps rows and token count
 * up to date. UpdateView loads the data and the list asks GetCellView for rows, each of which gets
 * the shared RaidPurchase. A purchase event refreshes both count and shelves, an inventory event
 * only the count. On the first visit a two-step tour starts, led by OnClickInfo and
 * OnTutorialTapped, which share m_onboardingStep, the covers and the draw layers.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The boars' own shop, where the raid's tokens are spent.</summary>
public sealed partial class PopupRaidShop : PopupBase, IListSource
{
    private const string KeySeenOnboarding = "HAS_SEEN_RAID_SHOP_ONBOARDING";
    public const int itemPerRow = 2;

    private readonly List<RaidShopDataRow> scrollData = [];
    private readonly float rowItemHeight = 400;
    /// <summary>
    /// The step that the next tap ends: 1 for the tokens, 2 for the shelves.
    /// </summary>
    private int m_onboardingStep = 1;
    private RaidPurchase m_purchase = null!;

    public static bool HAS_SEEN_RAID_SHOP_ONBOARDING
    {
        get => UserPrefs.Instance?.GetFlag(KeySeenOnboarding) == true;
        set => UserPrefs.Instance?.SetFlag(KeySeenOnboarding, value);
    }

    public override void DebugOpen()
    {
        MadeUpRaid.Schedule();
        HAS_SEEN_RAID_SHOP_ONBOARDING = true;
        Open();
    }

    public void Init()
    {
        InitShopData();
        m_list.ReloadData();
    }

    public void InitShopData()
    {
        scrollData.Clear();
        var items = RaidLogic.Running?.GetListShopItem() ?? [];
        // Items are numbered before they are cut into rows, so the index is the place in the whole
        // list: five items give rows 0-1, 2-3 and 4 alone. Without a running raid there are no
        // rows.
        scrollData.AddRange(items.Select(static (item, index) => new RaidShopData(index, item)).Chunk(itemPerRow).Select(static row => new RaidShopDataRow([.. row])));
    }

    public void RefreshShop()
    {
        InitShopData();
        // Passes the present position, so that the shelves do not jump away under a player who has
        // just bought something.
        m_list.ReloadData(m_list.ScrollPosition);
    }

    public void UpdateRaidTokenUI()
    {
        // If the raid is over, the last count stays on show.
        if (RaidLogic.Running is { } logic)
            raidTokenText.Text = logic.RaidTokenInventory.ToString(CultureInfo.InvariantCulture);
    }

    public int GetNumberOfCells(RecyclingList list) => scrollData.Count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) => rowItemHeight;

    public CellView GetCellView(RecyclingList list, int dataIndex)
    {
        var row = list.TakeCell<RaidShopRowItem>(RaidShopRowItem.Template);
        row.Populate(scrollData[dataIndex], m_purchase);
        return row;
    }

    /// <summary>Somebody tells how it works here.</summary>
    public void OnClickInfo()
    {
        // Starts again from the first step, so the tour can be replayed from the info button.
        m_onboardingStep = 1;
        m_onboardingOverlay.SetActive(true);
        PrepareCanvasForOnboarding(0);
        var speaker = PopupManager.Instance!.GetPopup<PopupIslandTutorial>()!;
        speaker.SetCharacterSide(PopupIslandTutorial.Layout.Left);
        speaker.IsCloseOnTap = false;
        speaker.Open(Localizer.Localize("TID_RAID_SHOP_FTUE_1"), OnTutorialTapped, null, blockClicks: true, showTapToContinue: true, invisibleOverlay: true);
        speaker.AlwaysOnTop();
    }

    public void OnTutorialTapped()
    {
        var speaker = PopupManager.Instance!.GetPopup<PopupIslandTutorial>()!;
        // The switch sees the step before it is raised. After the second tap it stands at 3, so
        // further taps do nothing until OnClickInfo sets it back.
        switch (m_onboardingStep++)
        {
            case 1:
                m_onboardingOverlay.SetActive(false);
                m_onboardingOverlayNext.SetActive(true);
                PrepareCanvasForOnboarding(1);
                speaker.SetText(Localizer.Localize("TID_RAID_SHOP_FTUE_2"), showTapToContinue: true);
                break;
            case 2:
                speaker.Close();
                m_onboardingOverlayNext.SetActive(false);
                ResetOnboardingCanvas();
                break;
        }
    }

    /// <summary>What is spoken of stands in the light: first the tokens, then what they buy.</summary>
    public void PrepareCanvasForOnboarding(int step)
    {
        // All layers go dark first, so that only the one for this step is lit.
        ResetOnboardingCanvas();
        m_onboardingCanvases[step].Enabled = true;
    }

    public void ResetOnboardingCanvas() => m_onboardingCanvases.ForEach(static canvas => canvas.Enabled = false);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Has to exist before UpdateView loads the list, since GetCellView hands it to each row.
        m_purchase = new RaidPurchase(this);
        EventManager.ConnectFor(this, Events.RaidShopItemPurchased, OnRaidShopItemPurchased);
        EventManager.ConnectFor(this, Events.InventoryUpdate, UpdateRaidTokenUI);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        Init();
        UpdateRaidTokenUI();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (HAS_SEEN_RAID_SHOP_ONBOARDING)
            return;
        OnClickInfo();
        HAS_SEEN_RAID_SHOP_ONBOARDING = true;
    }

    private void OnRaidShopItemPurchased()
    {
        UpdateRaidTokenUI();
        RefreshShop();
    }
}
