/*
 * Runs the raid's map as a list of window-high cells and keeps it in step with the player's
 * progress. Populate takes the running raid, builds the cell data and jumps to the camp that
 * progress points to; GetCellView then dresses each cell on the list's demand. Drags and wheel
 * turns end in SnapItem, which moves by one cell or settles on the nearest. The popup is only
 * hidden during a level, and ShowAfterFinishedPlayLevel brings it back and plays the step after a
 * win. currentScrollIndex is shared by all of these and must name the cell the map rests on.
 */
using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// The raid's map: three camps one above the other, and the feast behind the last. It stays while its levels are played, out of sight.
/// </summary>
public sealed partial class PopupMiniEventRaid : PopupMinievent, IListSource, ILevelMap
{
    private const string KeySeenOnboarding = "HAS_SEEN_RAID_ONBOARDING";
    private const int NUMBER_RAID_CAMPAIGN = 3;

    /// <summary>Slower than this the player has let the map go where it is.</summary>
    private const float LeastFling = 10;

    /// <summary>
    /// Divides the level index into camps and is also handed to each camp's cell, so both agree on
    /// where a camp ends.
    /// </summary>
    private readonly int levelCountPerRaidCampaign = 16;
    private readonly List<RaidCampaignData> raidCampaignData = [];
    private RaidLogic? raidLogic;
    /// <summary>
    /// Counts cells from the top, so the start value 3 is the lowest one, the first camp.
    /// </summary>
    private int currentScrollIndex = NUMBER_RAID_CAMPAIGN;
    private float itemHeight = 2048;

    public static bool HAS_SEEN_RAID_ONBOARDING
    {
        get => UserPrefs.Instance?.GetFlag(KeySeenOnboarding) == true;
        set => UserPrefs.Instance?.SetFlag(KeySeenOnboarding, value);
    }

    public GamePlayMode Mode => GamePlayMode.Raid;

    /// <summary>The cell in view, from the top: 0 is the feast.</summary>
    public int CurrentScrollIndex => currentScrollIndex;

    public override void DebugOpen()
    {
        MadeUpRaid.Schedule();
        HAS_SEEN_RAID_ONBOARDING = true;
        Open();
    }

    /// <summary>
    /// After a loss the map stays where it was, since progress has not moved. After a win the index
    /// is worked out first, then the cells are rebuilt, then the list jumps, and only then can the
    /// step be shown on the cell in view.
    /// </summary>
    public void ShowAfterFinishedPlayLevel(bool isWon)
    {
        Show();
        GameManager.Instance!.PrepareRaidLevelToStart(isSafetyNetEnabled: true);
        if (isWon)
        {
            UpdateCurrentScrollIndex();
            m_list.ReloadData();
            SetDefaultScrollPoss(currentScrollIndex);
            StartRoutine(CoShowStep());
        }

        ShowRoad();
    }

    public void Populate()
    {
        raidCampaignData.Clear();
        raidLogic = null;
        if (RaidLogic.Running is { } logic)
        {
            raidLogic = logic;
            // Cells run from the top down: the feast is cell 0, then camps 2, 1 and 0 are cells 1,
            // 2 and 3. UpdateCurrentScrollIndex counts on this order.
            raidCampaignData.Add(new RaidCampaignData(NUMBER_RAID_CAMPAIGN, bonusRaidCampaign: true));
            for (int camp = NUMBER_RAID_CAMPAIGN - 1; camp >= 0; camp--)
                raidCampaignData.Add(new RaidCampaignData(camp));
        }

        m_list.ReloadData();
        UpdateCurrentScrollIndex();
        SetDefaultScrollPoss(currentScrollIndex);
    }

    /// <summary>
    /// Cell is 3 minus camp: level index 20 gives 20 / 16 = 1, so cell 2. From index 48 on the
    /// result is 0, the feast, and Math.Max keeps it there for higher ones.
    /// </summary>
    public void UpdateCurrentScrollIndex() =>
        currentScrollIndex = raidLogic is not { } logic ? NUMBER_RAID_CAMPAIGN
            : logic.IsRepeatRoad ? 0
            : Math.Max(0, NUMBER_RAID_CAMPAIGN - logic.RaidLevelIndex / levelCountPerRaidCampaign);

    public void SetDefaultScrollPoss(int index) => m_list.JumpToDataIndex(index);

    /// <summary>Comes to rest on a whole cell. Upwards is positive, as the map itself moves.</summary>
    public void SnapItem(float velocity)
    {
        if (raidCampaignData.Count == 0)
            return;
        if (velocity is >= -LeastFling and < LeastFling)
        {
            // Picks the cell whose resting place is nearest to the present position; on a tie the
            // upper one wins, as MinBy keeps the first.
            currentScrollIndex = Enumerable.Range(0, raidCampaignData.Count).MinBy(cell => Math.Abs(m_list.GetScrollPositionForCell(cell) - m_list.ScrollPosition));
            StartRoutine(ScrollToItem(currentScrollIndex, 0, 0.5f, Ease.InOutCubic));
            return;
        }

        // However fast the fling, it goes one cell on from the last resting place. Past either end
        // the target is clamped, and the map eases back to the end cell.
        int target = currentScrollIndex + (velocity > 0 ? 1 : -1);
        int inside = Math.Clamp(target, 0, raidCampaignData.Count - 1);
        // The move keeps the speed of the fling but takes at most a second: 2048 units at 4500 a
        // second last about 0.46 seconds.
        float seconds = Math.Min(Math.Abs(m_list.ScrollPosition - m_list.GetScrollPositionForCell(inside)) / Math.Abs(velocity), 1);
        StartRoutine(ScrollToItem(inside, 0, seconds, inside == target ? Ease.OutSine : Ease.InOutCubic));
        currentScrollIndex = inside;
    }

    public IEnumerator ScrollToItem(int index, float delay, float moveTime, Ease ease)
    {
        // Held through the delay and the move, and let go when the routine ends.
        using var touches = new InputHold();
        yield return Wait.Seconds(delay);
        m_list.JumpToDataIndex(index, ease: ease, seconds: moveTime);
        yield return Wait.Seconds(moveTime);
    }

    public void OnClickFTUE()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupRaidFTUE>()?.Open();
    }

    public void OnClickRaidShopButton()
    {
        if (!EventOffer.CheckRunning(MiniEventManager.Instance is { IsRaidRunning: true }))
            return;
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupRaidShop>()?.Open();
    }

    public int GetNumberOfCells(RecyclingList list) => raidCampaignData.Count;

    public float GetCellViewSize(RecyclingList list, int dataIndex) => itemHeight;

    public CellView GetCellView(RecyclingList list, int dataIndex)
    {
        var data = raidCampaignData[dataIndex];
        if (data.bonusRaidCampaign)
        {
            var feast = list.TakeCell<RaidCampaignBonusItem>(RaidCampaignBonusItem.Template);
            feast.Populate(itemHeight);
            feast.Object.Name = "BonusRaidCampaign";
            return feast;
        }

        var camp = list.TakeCell<RaidCampaignItem>(RaidCampaignItem.Template);
        camp.Populate(data, levelCountPerRaidCampaign, raidLogic, itemHeight);
        camp.Object.Name = "RaidCampaign " + dataIndex;
        return camp;
    }

    /// <summary>It stays, and is hidden, when a level starts.</summary>
    protected override void OnStartLevel()
    {
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.InventoryUpdate, ShowTokens);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        // Measured before Populate, because both the list's cell size and the cells themselves are
        // made from itemHeight.
        itemHeight = scrollRect.Rect.Height;
        Populate();
        GameManager.Instance?.PrepareRaidLevelToStart(isSafetyNetEnabled: true);
        ShowRoad();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (HAS_SEEN_RAID_ONBOARDING)
            return;
        HAS_SEEN_RAID_ONBOARDING = true;
        PopupManager.Instance!.GetPopup<PopupRaidFTUE>()?.Open();
    }

    /// <summary>One that closes unseen has a level of the raid before it, or a home where the saga's is prepared already.</summary>
    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        if (!IsHidden)
            GameManager.Instance?.PrepareLevelToStart(isSafetyNetEnabled: true);
    }

    /// <summary>Each cell is as high as the window, which may change.</summary>
    protected override void LateTick()
    {
        // While the map is hidden itemHeight keeps its old value, so a change of window size is
        // still noticed on the first tick after it returns.
        float height = scrollRect.Rect.Height;
        if (height == itemHeight || IsHidden)
            return;
        itemHeight = height;
        m_list.ReloadData();
        SetDefaultScrollPoss(currentScrollIndex);
    }

    /// <summary>Nobody would see it before the screen has opened.</summary>
    private IEnumerator CoShowStep()
    {
        // The cell is looked up after the reload and the jump. If the feast is in view the cast
        // gives null and no step is shown.
        var camp = m_list.GetCellViewAt(currentScrollIndex) as RaidCampaignItem;
        camp?.HoldStep();
        while (PopupManager.Instance is { Transition.IsActive: true })
            yield return null;
        camp?.ShowStep();
    }

    private void OnWheelTurned(float turns)
    {
        // Only the direction of the wheel counts; WheelSpeed is far above LeastFling, so a turn
        // moves on by a cell and never settles on the nearest.
        if (!PopupManager.Instance!.IsGlobalInputBlocked)
            SnapItem(turns > 0 ? WheelSpeed : -WheelSpeed);
    }
}
