/*
 * Keeps the player's items and two logs of pending operations, and moves them between memory and
 * the preference store. OnCreate builds m_items, attaches its handlers and loads; from then on
 * operations come through ApplyOperation, which sets the dirty flag, and the next Tick saves once
 * for all that has gathered. Pausing, quitting and destruction also write the store to disk. When
 * the user changes, unsaved data of the leaving user is saved first; Load then replaces the list
 * inside m_items, looks up the counters again and goes on to the quest, mini event and league
 * managers.
 */
using System.Globalization;
using System.Text.Json;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

/// <summary>
/// The player's belongings. Every change is an operation that shows at once and stays in the log until the game's server has
/// seen it.
/// </summary>
public sealed partial class Inventory : SceneSingleton<Inventory, SingletonPolicyDontDestroy>
{
    public const int FormatVersion = 1;
    public const int HatchlingVersion = 1;

    private const string ItemsKey = "Inventory";
    private const string HistoryKey = "InventoryHistory";
    private const string UpdateHistoryKey = "InventoryUpdateHistory";
    private const string VersionKey = "InventoryVersion";

    private static readonly ItemTypes[] s_gachaTokens = [.. Enum.GetValues<ItemTypes>().Where(IsGachaTokenType)];

    /// <summary>
    /// Made once in OnCreate; Load swaps the Items list inside it and keeps the object, so the
    /// handlers stay attached.
    /// </summary>
    private ItemList m_items = null!;
    private List<OperationBase> m_opHistory = [];
    private List<OperationUpdateItem> m_opUpdateHistory = [];
    private bool m_isDirty;

    /// <summary>
    /// These fields point into m_items. Load replaces that list, so EnsureCounters and EnsureLives
    /// must renew them, or they would go on counting for the user before.
    /// </summary>
    private ConsumableInventoryItem m_hardCoins = null!;
    private ConsumableInventoryItem m_birdCoins = null!;
    private ConsumableInventoryItem m_craftingToken = null!;
    private ConsumableInventoryItem m_craftingEventToken = null!;
    private ConsumableInventoryItem m_boosterPyrraAndVexel = null!;
    private ConsumableInventoryItem m_boosterThudra = null!;
    private ConsumableInventoryItem m_boosterPyrraVexelThudra = null!;
    private ConsumableInventoryItem m_boosterHulvar = null!;
    private ConsumableInventoryItem m_boosterHammer = null!;
    private ConsumableInventoryItem m_boosterColorRemover = null!;
    private LivesInventoryItem m_lives = null!;

    public IEnumerable<OperationBase> OpHistory => m_opHistory;

    public IEnumerable<OperationUpdateItem> OpUpdateHistory => m_opUpdateHistory;

    private static UserPrefs Prefs => UserPrefs.Instance ?? throw new InvalidOperationException("The preference store comes before the inventory.");

    public static bool IsGachaTokenType(ItemTypes type) => type is ItemTypes.GachaToken or ItemTypes.GachaTokenGood or ItemTypes.GachaTokenSeasonAds
        or ItemTypes.LeagueWelcomeToken or ItemTypes.GachaTokenHelp or ItemTypes.GachaTokenRewardedInterstitial;

    public static bool IsCoinsType(ItemTypes type) =>
        type is ItemTypes.HardCoin or ItemTypes.BirdCoin or ItemTypes.CraftingToken or ItemTypes.CraftingEventToken;

    public void SetDirty() => m_isDirty = true;

    public void ApplyOperation(OperationBase op, bool showImmediate = true)
    {
        op.Apply(m_items, showImmediate);
        // A failed operation is neither logged nor made a reason to save here, so the server isn't
        // told of something that didn't happen.
        if (op.Result != OperationResult.Succeed)
            return;
        // An item update carries the item itself, so the newest one makes an earlier one for the
        // same item needless; other operations each count and keep their order.
        if (op is OperationUpdateItem update)
            Replace(update);
        else
            m_opHistory.Add(op);
        m_isDirty = true;
    }

    public void Load()
    {
        // Asked before anything else, because EnsureLives may save and thereby create the key; a
        // new player would then pass for a known one and be upgraded.
        bool isKnown = Prefs.HasString(ItemsKey);
        // Cleared before the lists are read and filled up, so that items added below can set it
        // again and EnsureLives saves them.
        m_isDirty = false;
        m_opHistory = ReadStored<OperationBase>(HistoryKey);
        m_opUpdateHistory = ReadStored<OperationUpdateItem>(UpdateHistoryKey);
        m_items.Items = ReadStored<InventoryItemBase>(ItemsKey);
        foreach (var item in m_items.Items)
            item.itemTypeNum = (int)item.itemType;
        EnsureCounters();
        EnsureLives();
        UpdateLivesCount();
        BringUpToDate(isKnown);
        Log.Info("[Inventory.Load] UserId:" + UserPrefs.CurrentUserId);
        QuestManager.Instance?.Load();
        MiniEventManager.Instance?.Load();
        LeagueCycleManager.Instance?.Load();
        PeakLeagueManager.Instance?.Load();
    }

    public void Save()
    {
        // Brings the life count up to date so that the stored list holds the current one. The
        // texts go to the preference store; reaching the disk takes Prefs.Save.
        UpdateLivesCount();
        Prefs.SetString(ItemsKey, Records.WriteList(m_items.Items));
        Prefs.SetString(HistoryKey, Records.WriteList(m_opHistory));
        Prefs.SetString(UpdateHistoryKey, Records.WriteList(m_opUpdateHistory));
        m_isDirty = false;
    }

    /// <summary>Everything stored, for people who look for a fault.</summary>
    public string GetDebugData() =>
        JsonSerializer.Serialize(m_items.Items, Records.HintedIndented) + "\n\n"
        + JsonSerializer.Serialize(m_opHistory, Records.HintedIndented) + "\n\n"
        + JsonSerializer.Serialize(m_opUpdateHistory, Records.HintedIndented) + "\n\n";

    public void DebugAddDecoration(string id)
    {
        Log.Info("Inventory.DebugAddDecoration() id == " + id);
        // Goes past ApplyOperation, so no log mentions the decoration and no operation for it
        // waits for the server.
        m_items.AddItem(new InventoryItemBase(ItemTypes.Decoration, id));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_items = new ItemList
        {
            Config = () => GameConfig.Data,
            LastLevelIndex = () => GameProgress.Instance?.LastLevelIndex ?? 0,
        };
        m_items.Changed += SetDirty;
        m_items.CountChanged += (item, delta, show) =>
            EventManager.SendEvent(new InventoryItemCountChangedEvent { item = item, delta = delta, showImmediate = show });
        m_items.LifeGained += () => AudioWrapper.Instance.PostEvent("ui_gainheart");
        m_items.CountsShown += () =>
        {
            if (PopupManager.Instance?.StatusBar is { } statusBar)
                statusBar.CounterUpdateSuspended = false;
        };
        Load();
        EventManager.Connect(Events.UserChanged, Load);
        // Runs while the leaving user's data is still in memory; Load would discard unsaved
        // changes.
        Prefs.UserLeaving += SaveIfDirty;
    }

    protected override void Tick() => SaveIfDirty();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            SaveToDisk();
    }

    protected override void OnApplicationQuit() => SaveToDisk();

    protected override void OnDestroyed()
    {
        EventManager.Disconnect(Events.UserChanged, Load);
        // Asks UserPrefs.Instance directly, because Prefs throws when the store has gone first;
        // then there is nothing left to save to.
        if (UserPrefs.Instance is { } prefs)
        {
            prefs.UserLeaving -= SaveIfDirty;
            SaveToDisk();
        }

        base.OnDestroyed();
    }

    private void SaveIfDirty()
    {
        if (m_isDirty)
            Save();
    }

    private void SaveToDisk()
    {
        SaveIfDirty();
        Prefs.Save();
    }

    private void Replace(OperationUpdateItem update)
    {
        int at = m_opUpdateHistory.FindIndex(pending => IsSameItem(pending.itemToUpdate, update.itemToUpdate));
        if (at < 0)
            m_opUpdateHistory.Add(update);
        else
            m_opUpdateHistory[at] = update;
    }

    /// <summary>
    /// All three parts have to agree. Two missing items compare as the same, because null equals
    /// null in each part.
    /// </summary>
    private static bool IsSameItem(InventoryItemBase? one, InventoryItemBase? other) =>
        one?.itemTypeNum == other?.itemTypeNum && one?.stringId == other?.stringId && one?.instanceId == other?.instanceId;

    /// <summary>A stored text that is no list is kept beside, for whoever can still make something of it.</summary>
    private static List<T> ReadStored<T>(string key) where T : class
    {
        string text = Prefs.GetString(key, "[]");
        try
        {
            return Records.ReadList<T>(text);
        }
        catch (JsonException fault)
        {
            // The time in milliseconds gives a set-aside text its own key, so a later fault
            // doesn't overwrite an earlier one; the list then starts empty and loading goes on.
            string aside = key + ".damaged." + World.Current.Time.Provider.GetUtcNow().ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
            Prefs.SetString(aside, text);
            Log.Error($"Inventory :: Load :: {key} can't be read and was set aside as {aside}: {fault.Message}");
            return [];
        }
    }

    private void EnsureCounters()
    {
        m_hardCoins = m_items.EnsureConsumableItem(ItemTypes.HardCoin, GameConfig.InitialHardCoins);
        m_birdCoins = m_items.EnsureConsumableItem(ItemTypes.BirdCoin, GameConfig.InitialBirdCoins);
        m_craftingToken = m_items.EnsureConsumableItem(ItemTypes.CraftingToken, 0);
        m_craftingEventToken = m_items.EnsureConsumableItem(ItemTypes.CraftingEventToken, 0);
        m_boosterPyrraAndVexel = EnsureBooster(ItemTypes.PreGameBoosterPyrraAndVexel);
        m_boosterThudra = EnsureBooster(ItemTypes.PreGameBoosterThudra);
        m_boosterPyrraVexelThudra = EnsureBooster(ItemTypes.PreGameBoosterPyrraVexelThudra);
        m_boosterHulvar = EnsureBooster(ItemTypes.BoosterHulvar);
        m_items.EnsureConsumableItem(ItemTypes.BingoToken, 0);
        m_boosterHammer = EnsureBooster(ItemTypes.BoosterHammer);
        m_boosterColorRemover = EnsureBooster(ItemTypes.BoosterColorRemover);
        foreach (var type in s_gachaTokens)
            m_items.EnsureConsumableItem(type, 0);
    }

    /// <summary>
    /// A negative configured count becomes 0: -1 gives 0, 3 stays 3.
    /// </summary>
    private ConsumableInventoryItem EnsureBooster(ItemTypes type) =>
        m_items.EnsureConsumableItem(type, Math.Max(GameConfig.GetBoosterInitialCount(type), 0));

    private void EnsureLives()
    {
        if (m_items.Items.Find(item => item is LivesInventoryItem { itemType: ItemTypes.Life }) is LivesInventoryItem lives)
        {
            m_lives = lives;
        }
        else
        {
            m_lives = new LivesInventoryItem(GameConfig.MaxLivesCount, Now);
            m_items.AddItem(m_lives);
        }

        if (m_isDirty)
            Save();
    }

    private void BringUpToDate(bool isKnown)
    {
        // Three cases: a new player gets the current version without an upgrade, a known player
        // without a stored version reads as 0 and goes through the upgrade, and one already at 1
        // is left alone.
        int version = Prefs.GetInt(VersionKey, 0);
        if (!isKnown)
        {
            Prefs.SetInt(VersionKey, FormatVersion);
        }
        else if (version < FormatVersion)
        {
            Log.Info($"<color=orange>Inventory :: Load :: upgrading from {version} to {FormatVersion} buildVersion {BuildConfig.BuildVersion}</color>");
            UpgradeInventory();
            // The new version must never reach the disk without what it stands for.
            Save();
            Prefs.SetInt(VersionKey, FormatVersion);
            Prefs.Save();
        }
    }

    /// <summary>Players from before there were hatchling records get those that their levels have earned them.</summary>
    private void UpgradeInventory()
    {
        if (GameProgress.Instance is not { } progress || GameConfig.Instance == null)
        {
            Log.Error("Inventory :: UpgradeInventory :: can't upgrade inventory");
            return;
        }

        // Stops at the first entry not reached, so it relies on the rooms listing their hatchlings
        // by rising unlockLevel: at LastLevelIndex 20, levels 5, 12 and 25 give the first two, and
        // an 18 after the 25 wouldn't be looked at.
        var earned = (GameConfig.RoomConfigs ?? []).SelectMany(room => room.roomHatchlings ?? [])
            .TakeWhile(entry => entry.unlockLevel <= progress.LastLevelIndex);
        foreach (var entry in earned)
        {
            ApplyOperation(new OperationAddHatchling(entry.hatchling ?? "", null, true));
            string? outfit = IslandData.Instance?.GetHatchlingInfo(entry.hatchling)?.outfits.FirstOrDefault()?.outfitId;
            if (outfit == null || GetHatchlingItem(entry.hatchling) is not { } hatchling)
                continue;
            // The outfit becomes the player's before the hatchling's outfitId names it, and the
            // update comes last so that it carries the new id.
            ApplyOperation(new OperationBuy(NewOutfitItem(outfit), 0, 1, ItemTypes.BirdCoin));
            hatchling.outfitId = outfit;
            ApplyOperation(new OperationUpdateItem(hatchling));
        }

        // The flags are worked out from the same level that chose the hatchlings, so both agree.
        TutorialBase.SetPersistentProgress(TutorialBase.GetTutorialFlagsForLevelProgress(progress.LastLevelIndex));
    }
}
