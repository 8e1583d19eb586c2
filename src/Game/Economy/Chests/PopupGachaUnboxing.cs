using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

/// <summary>Wennet's stall, where chests are opened: with keys, for money, for a video, and now and then for nothing.</summary>
public sealed partial class PopupGachaUnboxing : PopupBase
{
    private const int Help = 0, Basic = 1, Premium = 2;
    private const float LightSeconds = 0.5f;

    private readonly List<GachaBox> m_gachas = [];

    /// <summary>The close button waits.</summary>
    public bool DisableClosing { get; set; }

    /// <summary>Only chests that cost coins can be opened.</summary>
    public bool DisableGachasExceptFree { get; set; }

    /// <summary>A chest is being opened, or the popup is leaving: nobody else may begin with one.</summary>
    public bool IsUnboxingInProgress { get; private set; }

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public static bool IsBooster(ItemTypes type) => type is ItemTypes.PreGameBoosterWennet or ItemTypes.PreGameBoosterPyrraAndVexel
        or ItemTypes.PreGameBoosterThudra or ItemTypes.PreGameBoosterPyrraVexelThudra or ItemTypes.BoosterHulvar or ItemTypes.BoosterHammer;

    public static bool IsBooster(LevelBoundItemTypes kind) => kind is >= LevelBoundItemTypes.BoosterPyrra and <= LevelBoundItemTypes.BoosterAll;

    public new void Open()
    {
        AudioWrapper.Instance.PostEvent(m_audioOnOpenGachaShopSparkle);
        base.Open();
    }

    public void StartGachaUnboxing()
    {
        GameAnalytics.ShopOpened("unboxing", "gacha");
        Open();
    }

    /// <summary>What lessons point at.</summary>
    public SceneObject? FindBasicChestOpenButton() => Object.FindDeep("ButtonOpenNow");

    public override void OnBackButtonPress() => LeaveUnlessBusy(base.OnBackButtonPress);

    public override void OnCloseButtonPressed() => LeaveUnlessBusy(base.OnCloseButtonPressed);

    public override void OnOverlayTapped() { }

    protected override void Tick()
    {
        base.Tick();
        m_buttonClose.Interactable = !DisableClosing;
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        PopupManager.Instance!.ShowStatusBar();
        PopupManager.Instance.BringStatusBarToFront();
        StatusBar.PresetFull();
        SetTable();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
        EventManager.SendSimpleEvent(Events.TriggerIslandOffers);
    }

    protected override void OnEnterClosed()
    {
        DisableClosing = DisableGachasExceptFree = IsUnboxingInProgress = false;
        base.OnEnterClosed();
        IslandMenus.Instance?.GachaButton?.Refresh();
        Reset();
    }

    private void LeaveUnlessBusy(Action leave)
    {
        if (IsUnboxingInProgress || DisableClosing || !IsOpened)
            return;
        leave();
        IsUnboxingInProgress = true;
    }

    /// <summary>Wennet comes up and puts a chest of each kind on her table.</summary>
    private void SetTable()
    {
        m_titleMysteryChests.SetActive(true);
        m_buttonClose.Object.SetActive(true);
        bool hasHelp = GameProgress.Instance!.LastLevelIndex >= GameConfig.SeasonAdsGachaLevel;
        ArrangePlaces(hasHelp);
        foreach (var place in m_gachaPositions)
            m_gachas.Add(m_gachaBoxTemplate.Copy<GachaBox>(place));
        m_gachas[Basic].UpdateModel(ItemTypes.GachaToken);
        m_gachas[Premium].UpdateModel(ItemTypes.GachaTokenGood);
        if (hasHelp)
            m_gachas[Help].UpdateModel(ItemTypes.GachaTokenHelp);

        m_wennet.ClearCompletedHandlers();
        m_wennet.SetAnimation(0, "In", false).Completed += entry =>
        {
            entry.ClearHandlers();
            m_wennet.SetAnimation(0, "IdleShop", true);
        };
        m_bottomDeco.MoveLocal(Vector3.Zero, m_tableInTime).SetEase(m_tableInEase).SetDelay(m_tableInDelay);
        StatusBar.RefreshCoinsCount();
        StatusBar.RefreshGemsCount();
        m_background.ColorTo(Color.White, LightSeconds);
        IsUnboxingInProgress = false;
    }

    private void Reset()
    {
        m_gachas.ForEach(static box => box.Object.Remove());
        m_gachas.Clear();
    }

    private void ClearTable()
    {
        m_wennet.GetCurrent(0)?.ClearHandlers();
        m_wennet.SetAnimation(0, "Out", false);
        m_bottomDeco.MoveLocal(new Vector3(0, -World.Screen.Height - 150, 0), m_tableOutTime).SetEase(m_tableOutEase).SetDelay(m_tableOutDelay);
        m_background.Color = Color.White;
        m_background.ColorTo(new Color(0.3f, 0.3f, 0.3f), LightSeconds);
        m_titleMysteryChests.SetActive(false);
        m_buttonClose.Object.SetActive(false);
    }
}
