using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>
/// What the player owns, above everything that isn't a level: lives, coins, gems, sewing tokens, and what outfits earn. It only
/// shows: rewards that still fly move its numbers ahead of the inventory.
/// </summary>
public sealed partial class IslandStatusBar : Component, IStatusBar
{
    private const float LifePulse = 1.5f;
    private const float LifePulseSeconds = 0.3f;
    private const float CollectPulse = 1.3f;
    private const float CollectPulseSeconds = 0.2f;

    private Sprite? m_lifeSprite;
    private int m_livesAmount;
    private int m_actualOutfitBonusAmount;
    private int m_visualOutfitBonusAmount;
    private DateTime m_actualUnlimitedLivesEnd = DateTime.UnixEpoch;

    public Button GemShopButton => m_buyGemsButton;
    public UIRect OutfitBonusCountTransform => m_outfitBonusTarget;
    public UIRect GemCountTransform => m_gemsCounter.IconTarget;
    public UIRect CoinsCountTransform => m_coinsCounter.IconTarget;
    public UIRect LifeCountTransform => m_lifeIcon.Rect;
    public UIRect CraftCountTransform => m_craftCounter.IconTarget;
    public Swelling CoinIconAnimation => m_coinsCounter.IconAnimation;
    public Swelling GemIconAnimation => m_gemsCounter.IconAnimation;

    /// <summary>Popups can stand alone, without a player to show anything of.</summary>
    private static bool HasPlayer => Inventory.Instance != null && GameProgress.Instance != null;

    private static DateTime Now => GameProgress.Instance!.ServerUtcNow;

    /// <summary>Takes over what the player has, without counting.</summary>
    public void UpdateWithoutAnimation(bool forceUpdate = false)
    {
        if (CounterUpdateSuspended && !forceUpdate || !HasPlayer)
            return;
        var inventory = Inventory.Instance!;
        ReadUnlimitedLivesEnd();
        m_actualOutfitBonusAmount = m_visualOutfitBonusAmount = ReadOutfitBonus();
        m_outfitBonusCountText.Text = Decimal(m_visualOutfitBonusAmount);
        m_coinsCounter.SetAtOnce(inventory.GetBirdCoins());
        m_gemsCounter.SetAtOnce(inventory.GetHardCoins());
        m_craftCounter.SetAtOnce(inventory.GetCraftingToken());
        m_livesAmount = inventory.GetLivesCount();
        m_lifeNumberText.Text = Decimal(m_livesAmount);
        ShowLives();
        WriteLifeCountdown();
    }

    protected override void OnCreate()
    {
        m_lifeSprite = m_lifeIcon.Sprite;
        m_centerpieceNote.SetActive(false);
        EventManager.ConnectFor(this, Events.RoomTransitionFinished, OnInventoryUpdate);
        EventManager.ConnectFor<IslandItemCollectedEvent>(this, OnIslandItemCollected);
        EventManager.ConnectFor<InventoryItemCountChangedEvent>(this, OnInventoryItemCountChanged);
        EventManager.ConnectFor(this, Events.InventoryUpdate, OnInventoryUpdate);
        EventManager.ConnectFor(this, Events.NewOutfitGained, OnOutfitGained);
        EventManager.ConnectFor(this, Events.UnlimitedLivesStarted, OnUnlimitedLivesStarted);
        UpdateWithoutAnimation();
        ShowOverlay(false);
        PresetDefault();
    }

    protected override void OnEnabled() => StartRoutine(ShowLifeCountdown());

    protected override void Tick()
    {
        if (!HasPlayer)
            return;
        ShowLives();
        CountTowardsTarget(m_coinsCounter);
        CountTowardsTarget(m_gemsCounter);
        CountTowardsTarget(m_craftCounter);
        if (m_visualOutfitBonusAmount != m_actualOutfitBonusAmount)
            UpdateOutfitBonusWithEffect(m_actualOutfitBonusAmount);
    }

    protected override void OnDestroyed()
    {
        m_coinsCounter.Count?.Stop();
        m_gemsCounter.Count?.Stop();
        m_craftCounter.Count?.Stop();
    }

    private static int ReadOutfitBonus() => GameConfig.CalculateOutfitLevelWinCoins(Inventory.Instance!.GetFilteredOutfitItems());

    private static string Decimal(int amount) => amount.ToString(CultureInfo.InvariantCulture);

    private void ReadUnlimitedLivesEnd() =>
        m_actualUnlimitedLivesEnd = Now + GameProgress.Instance!.GetUnlimitedLivesTimeLeft();

    private void ShowLives()
    {
        if (m_actualUnlimitedLivesEnd > Now)
        {
            m_lifeIcon.Sprite = m_unlimitedLifeSprite;
            m_lifeNumberText.Text = "";
            return;
        }

        m_lifeIcon.Sprite = m_lifeSprite;
        int lives = Inventory.Instance!.GetLivesCount();
        if (lives == m_livesAmount && m_lifeNumberText.Text.Length > 0)
            return;
        m_livesAmount = lives;
        m_lifeNumberText.Text = Decimal(lives);
        SwellAndSettle(m_lifeIcon.Object, LifePulse, LifePulseSeconds);
    }

    private static void SwellAndSettle(SceneObject swelling, float scale, float seconds)
    {
        swelling.StopTweens();
        swelling.Transform.SetScale(1);
        swelling.ScaleTo(scale, seconds).SetLoops(2);
    }

    private void OnInventoryUpdate() => UpdateWithoutAnimation();

    private void OnInventoryItemCountChanged(InventoryItemCountChangedEvent changed)
    {
        if (!CounterUpdateSuspended && changed.showImmediate && CounterOf(changed.item.itemType) is { } counter)
            counter.ActualAmount = changed.item.count;
    }

    private void OnOutfitGained()
    {
        if (!CounterUpdateSuspended && HasPlayer)
            m_actualOutfitBonusAmount = ReadOutfitBonus();
    }

    private void OnUnlimitedLivesStarted()
    {
        if (!CounterUpdateSuspended)
            ReadUnlimitedLivesEnd();
    }

    /// <summary>What was picked up on the island counts up by itself, but never beyond what the player has.</summary>
    private void OnIslandItemCollected(IslandItemCollectedEvent collected)
    {
        if (!HasPlayer || collected.type is not (Inventory.ItemTypes.HardCoin or Inventory.ItemTypes.BirdCoin))
            return;
        var counter = CounterOf(collected.type)!;
        int owned = collected.type == Inventory.ItemTypes.HardCoin ? Inventory.Instance!.GetHardCoins() : Inventory.Instance!.GetBirdCoins();
        counter.ActualAmount = Math.Max(counter.ActualAmount, Math.Min(counter.ActualAmount + collected.count, owned));
        SwellAndSettle(counter.Object, CollectPulse, CollectPulseSeconds);
    }

    private StatusBarCounter? CounterOf(Inventory.ItemTypes type) => type switch
    {
        Inventory.ItemTypes.HardCoin => m_gemsCounter,
        Inventory.ItemTypes.BirdCoin => m_coinsCounter,
        Inventory.ItemTypes.CraftingToken => m_craftCounter,
        _ => null,
    };
}
