using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>
/// Shows rewards as they come: out of a chest, an egg, a piggy bank or nothing, then off to where they belong. It only presents; what
/// it shows was granted before. Whoever reveals something prepares (or not), runs one of the Co operations to its end, and calls
/// <see cref="Cleanup"/>. There is one presenter, and it shows one thing at a time.
/// </summary>
public sealed partial class ChestUnboxer : Component, IPopupCompanion
{
    private readonly List<RewardTuple> m_currentRewards = [];
    private readonly Vector2[] m_rewardScrollRectDefaultOffsets = new Vector2[2];

    private bool m_isClaimButtonPressed;
    private bool m_canSpeedUp;
    private bool m_statusBarShown;

    /// <summary>How often reveals were cut short: each ends once this has changed.</summary>
    private int m_cuts;

    /// <summary>The two builds of the chest.</summary>
    public enum ChestSkeleton
    {
        Main = 0,
        TreasureHunt = 1,
    }

    /// <summary>A reveal is prepared or running; the back key has to wait.</summary>
    public bool IsChestUnboxerOpening { get; private set; }

    public bool IsWaitingForClaim => m_buttonClaim.Object.IsActive;

    public Vector3 ChestPosition => m_questChestUnboxPosition.Position;
    public Vector3 UnboxPosition => m_chestUnboxPosition.Position;
    public Vector3 RadialUnboxPosition => m_radialSpawner.Transform.Position;

    bool IPopupCompanion.HoldsBackKey => IsChestUnboxerOpening;

    /// <summary>Whoever shows rewards may hold all touches meanwhile, but not the one that takes them. Its backdrop keeps the others away.</summary>
    bool IPopupCompanion.NeedsTouches => IsWaitingForClaim;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    private IEnumerable<CornerMarker> CornerMarkers => [m_cornerLeftBottom, m_cornerRightBottom, m_cornerGachaBottom];

    void IPopupCompanion.OnAllPopupsClosing() => CutShort();

    /// <summary>The chest stands ready. Without a skin it wears the basic one.</summary>
    public void PrepareForUnboxing(string? skin, ChestSkeleton skeleton) => Prepare(() =>
    {
        ShowContainer(m_chest);
        m_chest.Load(skeleton == ChestSkeleton.TreasureHunt ? "treasure_chest" : "chest");
        m_chest.SetSkin(m_chest.Data?.FindSkin(skin ?? "") != null ? skin! : BasicSkin);
        m_chestGlow.SetActive(false);
        m_chest.SetAnimation(0, "ReadyOpen", false);
    });

    public void PrepareForBreakEgg() => Prepare(() =>
    {
        ShowContainer(m_egg);
        m_egg.SetAnimation(0, "egg_idle", false);
    });

    public void PrepareForBreakPiggybank() => Prepare(() =>
    {
        ShowContainer(m_piggybank);
        m_piggybank.SetAnimation(0, "piggy_idle", false);
    });

    public void PrepareForUnboxingNoChest() => Prepare(static () => { });

    /// <summary>Takes everything away and gives the status bar back, whatever was shown. Twice is harmless.</summary>
    public void Cleanup()
    {
        m_overlayGray.SetActive(false);
        m_loadingSpinner.SetActive(false);
        m_buttonClaim.Object.SetActive(false);
        m_chest.Object.SetActive(false);
        m_rewardScrollRect.Object.SetActive(false);
        foreach (var marker in CornerMarkers)
            marker.Clear();
        EndFastforward();
        m_isClaimButtonPressed = false;
        if (m_statusBarShown && PopupManager.Instance != null)
        {
            StatusBar.HideCenterpieceText();
            StatusBar.PopState();
            m_statusBarShown = false;
        }

        for (int i = m_currentRewards.Count - 1; i >= 0; i--)
            m_currentRewards[i].go.Remove();
        m_currentRewards.Clear();
        m_rewardGrid.Object.DestroyAllChildren(immediately: false);
        SetRewardScrollRectPosition(0);
        m_particlesQuestChest.ForEach(static effect => effect.Reset());
        m_radialSpawner.Clear(true);
        IsChestUnboxerOpening = false;
    }

    /// <summary>Moves the rows of rewards down from where they usually are.</summary>
    public void SetRewardScrollRectPosition(float moveY)
    {
        m_rewardScrollRect.Rect.OffsetMin = m_rewardScrollRectDefaultOffsets[0] - new Vector2(0, moveY);
        m_rewardScrollRect.Rect.OffsetMax = m_rewardScrollRectDefaultOffsets[1] - new Vector2(0, moveY);
    }

    /// <summary>The first one shown, or none.</summary>
    public RewardTuple? GetLastReward() => m_currentRewards.Count > 0 ? m_currentRewards[0] : null;

    public UIRect GetLowerRightCorner() => m_cornerRightBottom.Rect;

    public void OnButtonClaim()
    {
        AudioWrapper.Instance.PostEvent(m_audioEventOnClaimReward);
        m_isClaimButtonPressed = true;
        m_buttonClaim.Object.SetActive(false);
    }

    public void PlayRewardSound(GachaGiftItem? item)
    {
        if (item == null)
            return;
        AudioWrapper.Instance.PostEvent(item.type switch
        {
            ItemTypes.QuestKey => m_audioEventKeyDiscovered,
            ItemTypes.HardCoin => m_audioEventGemsDiscovered,
            _ => m_audioEventOtherDiscovered,
        });
    }

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.GameManagerRebooting, CutShort);
        m_rewardScrollRectDefaultOffsets[0] = m_rewardScrollRect.Rect.OffsetMin;
        m_rewardScrollRectDefaultOffsets[1] = m_rewardScrollRect.Rect.OffsetMax;
    }

    protected override void OnDestroyed() => EndFastforward();

    /// <summary>Ends what runs in the middle, so that neither the back key nor the status bar stays taken.</summary>
    private void CutShort()
    {
        m_cuts++;
        StopAllRoutines();
        HideContainers();
        Cleanup();
    }

    private void Prepare(Action showContainer)
    {
        m_overlayGray.SetActive(false);
        m_buttonClaim.Object.SetActive(false);
        m_isClaimButtonPressed = false;
        showContainer();
        m_loadingSpinner.SetActive(true);
        // Cleanup gives it back once, however often something was put on the stage.
        if (!m_statusBarShown)
            StatusBar.PushState();
        PopupManager.Instance!.ShowCounters();
        StatusBar.ShowOverlay(true);
        m_statusBarShown = true;
        IsChestUnboxerOpening = true;
    }

    private void ShowContainer(Figure shown)
    {
        HideContainers();
        shown.Object.SetActive(true);
    }

    private void HideContainers()
    {
        m_chest.Object.SetActive(false);
        m_egg.Object.SetActive(false);
        m_piggybank.Object.SetActive(false);
    }

    private void OpenSpeedUp()
    {
        if (m_canSpeedUp)
            return;
        m_canSpeedUp = true;
        EventManager.Connect(Events.ClickAnywhereOnScreen, OnClickAnywhere);
    }

    private static void OnClickAnywhere() => PopupManager.Instance!.FastForward.TurnOn();

    private void EndFastforward()
    {
        if (m_canSpeedUp)
            EventManager.Disconnect(Events.ClickAnywhereOnScreen, OnClickAnywhere);
        m_canSpeedUp = false;
        PopupManager.Instance?.Companion<FastForwardController>()?.TurnOff();
    }
}
