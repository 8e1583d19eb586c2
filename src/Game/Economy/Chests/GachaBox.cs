/*
 * Shows one chest in the state that inventory, progress and adverts allow, and passes taps on to
 * the unboxing popup. UpdateModel picks the kind of chest and UpdateView repaints everything from
 * current data, so it can be called again after a change. While the free chest is not due,
 * UpdateView starts a countdown, which calls UpdateView again at its end. For an opening,
 * PrepareForUnboxing strips the box down to the chest and Unbox plays the animation; the popup
 * does the paying and giving.
 */
using System.Collections;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>A chest on the table: what it costs right now, how many keys there are for it, and when it is free again.</summary>
public sealed partial class GachaBox : Component
{
    private const string FreeVideo = HatchServices.PlacementVideoRewardGacha;

    private ItemTypes m_gachaType;
    private GachaChest m_currentChest = null!;
    private List<PlayParticleSystem> m_currentParticles = [];
    /// <summary>
    /// The running countdown to the free chest, started by UpdateView. The quest countdown is not
    /// kept here, so UpdateView does not stop it.
    /// </summary>
    private Routine? m_coCountdown;

    public ItemTypes GachaType => m_gachaType;

    /// <summary>For the presenter, which opens the same chest.</summary>
    public string CurrentChestSkin => m_currentChest.Skin;

    /// <summary>It costs nothing: no key is there, and the free basic chest is due.</summary>
    public bool IsFree => m_gachaType == ItemTypes.GachaToken && Inventory.Instance!.GetGachaTokens(m_gachaType) == 0
        && GameProgress.Instance!.IsFreeGachaAvailable() && GameProgress.Instance.IsFreeGachaUnlocked();

    /// <summary>
    /// Button handlers ask this first, so a second tap during an unboxing does not start another.
    /// </summary>
    private static bool IsBusy => PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()!.IsUnboxingInProgress;

    public void UpdateModel(ItemTypes gachaType)
    {
        m_gachaType = gachaType;
        UpdateView();
    }

    /// <summary>
    /// Example for the basic chest with free chests unlocked: with 2 keys the open button and the
    /// counter "2" are shown. With 0 keys and the free chest not yet due it is the buy button with
    /// the price, and the timer in place of the counter. With 0 keys and the free chest due, both
    /// counter and timer are hidden, and the button is the video one if an advert is ready,
    /// otherwise the open one with the text for free.
    /// </summary>
    public void UpdateView()
    {
        var progress = GameProgress.Instance!;
        int keys = Inventory.Instance!.GetGachaTokens(m_gachaType);
        bool isBasic = m_gachaType == ItemTypes.GachaToken;
        bool isDue = isBasic && progress.IsFreeGachaAvailable();
        bool isUnlocked = progress.IsFreeGachaUnlocked();
        // A ready video goes before plain free opening: if both are possible, the video button is
        // shown and the open button is not.
        bool hasVideo = isDue && keys == 0 && progress.IsVideoRewardGachaUnlocked() && Hatch.Services is { } services && services.IsAdsReady(FreeVideo);
        if (hasVideo)
            Hatch.Services!.Ads?.TrackEvent(FreeVideo, Lumet.Ads.EventType.Available);
        bool canOpen = keys > 0 || IsFree;

        m_keysCounter.Text = keys.ToString(CultureInfo.InvariantCulture);
        m_buttonBuy.Object.SetActive(!canOpen && !hasVideo);
        m_buttonOpenNow.Object.SetActive(canOpen && !hasVideo);
        m_openText.SetText(keys > 0 ? "TID_GACHA_OPEN" : "TID_BTN_FREE");
        m_buttonOpenAds.Object.SetActive(hasVideo);
        m_buttonPlayEvent.Object.SetActive(false);
        // A tap on a chest that costs nothing opens it.
        m_infoSign.SetActive(!canOpen && !hasVideo);
        ShowChest();
        // With keys in hand the buy button is hidden, so its old price may stay.
        if (keys == 0 && GameConfig.GetGachaPrice(m_gachaType) is { } price)
        {
            m_gachaPrice.Label = price.count.ToString(CultureInfo.InvariantCulture);
            m_gachaPrice.Icon = Pictures.Get(GameData.Instance!.GetInventoryItemSprite(price.coinsType, LevelBoundInventoryItem.LevelBoundItemTypes.None, ""));
        }

        m_deco.SetActive(false);
        m_rotatingRays.SetActive(keys > 0);
        // The free chest counts only once the last key is used, so a single basic key hides the
        // timer.
        bool countsDown = isBasic && keys == 0 && isUnlocked;
        m_keysCounterParent.SetActive(!countsDown);
        ShowTimer(countsDown && !isDue);
        // The old countdown must end before a new one starts, or two routines would write to the
        // same label and each would call UpdateView.
        m_coCountdown?.Stop();
        if (countsDown && !isDue)
            m_coCountdown = StartRoutine(UpdateCountdown());
        Rattle(canOpen);
    }

    /// <summary>The chest itself was tapped: it opens if that costs nothing, and tells about itself otherwise.</summary>
    public void OnOpenInfo()
    {
        if (IsBusy)
            return;
        if (m_gachaType == ItemTypes.Unknown)
            PopupManager.Instance!.GetPopup<PopupChestDetail>()!.Open(Quests.QuestManager.Instance?.GetActiveCompleteLevelsQuest(), null);
        else if (m_buttonOpenNow.Object.ActiveSelf)
            OnButtonBuy();
        else if (m_buttonOpenAds.Object.ActiveSelf)
            OnButtonOpenAds();
        else
            PopupManager.Instance!.GetPopup<PopupChestDetail>()!.Open(this);
    }

    public void OnButtonBuy()
    {
        if (!IsBusy)
            Open("ui_buyitem");
    }

    public void OnButtonOpenNow()
    {
        if (!IsBusy)
            Open("ui_select");
    }

    public void OnButtonOpenAds()
    {
        if (IsBusy || Hatch.Services is not { } services)
            return;
        Sounds.ButtonPress();
        // Rebooting is barred while the video plays. Both callbacks have to lift this again,
        // whichever way the video ends.
        GameManager.Instance?.AllowRebooting = false;
        services.ShowVideoForReward(FreeVideo, static () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()!.UnboxGachaForVideoReward();
        }, static () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_GACHA_ERROR_DESCRIPTION_2", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
        });
    }

    public void OnButtonPlayEvent()
    {
        if (!IsBusy)
            PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()!.PlayEvent();
    }

    /// <summary>Only the chest is left of it.</summary>
    public void PrepareForUnboxing()
    {
        // The info button goes too, so the chest can't be tapped during its opening.
        foreach (var button in (Button[])[m_buttonBuy, m_buttonOpenNow, m_buttonOpenAds, m_buttonPlayEvent, m_buttonInfo])
            button.Object.SetActive(false);
        m_keysCounterParent.SetActive(false);
        m_currentChest.Title.SetActive(false);
        ShowTimer(false);
    }

    public void Unbox(bool isParticles)
    {
        var chest = m_currentChest.Figure;
        if (isParticles)
            m_currentParticles.ForEach(static effect => effect.Run());
        // The glow comes on when the animation raises its event, not at the start. The handlers
        // are dropped at that point, so it is switched on once.
        chest.SetAnimation(0, "Opening", false).EventRaised += (entry, raised) =>
        {
            if (raised.Name != "ChestGlowParticlesEnable")
                return;
            entry.ClearHandlers();
            // The glow was built hidden, so the search has to include hidden objects.
            chest.Object.GetBelow<ParticleEffect>(includeHidden: true)?.Object.SetActive(true);
        };
    }

    /// <summary>
    /// Slides to the left in half a second, keeping the height. The ease first pulls back a little
    /// the other way.
    /// </summary>
    public void MoveOutOfScreen(Action? onComplete) =>
        Object.MoveLocal(Transform.LocalPosition with { X = -2000, Z = 0 }, m_outOfScreenTime).SetEase(m_outOfScreenEase).OnComplete(onComplete);

    /// <summary>
    /// To be run as a routine by the caller. With expiryCountdown the timer just vanishes at the
    /// end; without it, the event has begun and the play button appears.
    /// </summary>
    public IEnumerator UpdateQuestCountdown(string labelTextId, DateTime endTime, bool expiryCountdown)
    {
        m_textNextIn.SetText(labelTextId);
        ShowTimer(true);
        // Fractions are cut off: with 2.7 seconds left it shows 2, 1 and 0, a second each. An end
        // two seconds past gives -2, and the loop is skipped.
        for (long left = (long)(endTime - World.Time.UtcNow).TotalSeconds; left >= 0; left--)
        {
            m_timer.Text = TimeUtils.TimeLeftToString(TimeSpan.FromSeconds(left));
            yield return Wait.Seconds(1);
        }

        ShowTimer(false);
        if (!expiryCountdown)
            m_buttonPlayEvent.Object.SetActive(true);
    }

    protected override void OnDestroyed() => m_currentParticles.ForEach(static effect => effect.Reset());

    private void Open(string sound)
    {
        AudioWrapper.Instance.PostEvent(sound);
        PopupManager.Instance!.GetPopup<PopupGachaUnboxing>()!.UnboxGacha(this, wasRewardVideo: false);
    }

    private void ShowChest()
    {
        HideAllChests();
        m_currentParticles = m_gachaType == ItemTypes.GachaTokenGood ? m_particlesGoodChest : m_particlesNormalChest;
        // A type without a chest of its own, such as Unknown, keeps the figure and key picture
        // shown before.
        if (m_chests.Find(chest => chest.Type == m_gachaType) is { } known)
        {
            m_currentChest = known;
            m_key.Sprite = Pictures.Get(known.Key);
        }

        m_currentChest.Figure.Object.SetActive(true);
        m_currentChest.Title.SetActive(true);
    }

    private void HideAllChests()
    {
        foreach (var chest in m_chests)
        {
            chest.Figure.Object.SetActive(false);
            chest.Title.SetActive(false);
        }
    }

    /// <summary>
    /// A chest that can be opened rattles in a loop, with the sound played now and again whenever
    /// the animation reports a completed round.
    /// </summary>
    private void Rattle(bool isReady)
    {
        var chest = m_currentChest.Figure;
        var playing = chest.SetAnimation(0, isReady ? "Rattle" : "NoAnimation", true);
        if (!isReady)
            return;
        PostRattle();
        playing.Completed += _ => PostRattle();
    }

    private void PostRattle() => AudioWrapper.Instance.PostEvent("ui_basicchest_rattle", Object);

    private void ShowTimer(bool isShown) => m_timerParent.SetActive(isShown);

    private IEnumerator UpdateCountdown()
    {
        // With 89.6 seconds to go it starts at 90 and shows 0 for a second before the loop ends.
        for (long left = (long)Math.Round(GameProgress.Instance!.UntilNextFreeGacha().TotalSeconds); left >= 0; left--)
        {
            m_timer.Text = TimeUtils.TimeLeftToString(TimeSpan.FromSeconds(left));
            yield return Wait.Seconds(1);
        }

        // Rounding, and a device that slept: the chest may need another moment.
        while (!GameProgress.Instance.IsFreeGachaAvailable())
            yield return Wait.Seconds(1);
        // Cleared first because UpdateView stops the routine in this field, which would be the
        // very one that is calling it.
        m_coCountdown = null;
        UpdateView();
    }

    /// <summary>How the chest of one kind of key looks.</summary>
    private sealed record GachaChest(ItemTypes Type, string Skin, string Key, Figure Figure, SceneObject Title);
}
