using System.Globalization;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;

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

    private PlayerRecords m_player = null!;
    private List<OperationBase> m_opHistory = [];
    private List<OperationUpdateItem> m_opUpdateHistory = [];
    private bool m_isDirty;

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
        op.Apply(m_player, showImmediate);
        if (op.Result != OperationResult.Succeed)
            return;
        if (op is OperationUpdateItem update)
            Replace(update);
        else
            m_opHistory.Add(op);
        m_isDirty = true;
    }

    public void Load()
    {
        bool isKnown = Prefs.HasString(ItemsKey);
        m_isDirty = false;
        m_opHistory = ReadStored<OperationBase>(HistoryKey);
        m_opUpdateHistory = ReadStored<OperationUpdateItem>(UpdateHistoryKey);
        m_player.Items = ReadStored<InventoryItemBase>(ItemsKey);
        // These come with the player's next status; until then they would be somebody else's.
        m_player.Bundles.Clear();
        m_dailyReward = null;
        LastStatus = LastStatus.Load();
        // A shop that opens before that would promise the gems of a first purchase once more.
        PurchasedShopProducts = LastStatus?.purchasedShopProducts ?? [];
        foreach (var item in m_player.Items)
            item.itemTypeNum = (int)item.itemType;
        // From here on the first save may come, and it must find everything that belongs to this user.
        m_player.ForEachKeeper(static (keeper, player) => keeper.Load(player));
        EnsureStartItems();
        UpdateLivesCount();
        BringUpToDate(isKnown);
        Log.Info("[Inventory.Load] UserId:" + UserPrefs.CurrentUserId);
    }

    public void Save()
    {
        UpdateLivesCount();
        Prefs.SetString(ItemsKey, Records.WriteList(m_player.Items));
        Prefs.SetString(HistoryKey, Records.WriteList(m_opHistory));
        Prefs.SetString(UpdateHistoryKey, Records.WriteList(m_opUpdateHistory));
        m_player.ForEachKeeper(static (keeper, player) => keeper.Save(player));
        LastStatus?.Save(m_player);
        m_isDirty = false;
    }

    /// <summary>Everything stored, for people who look for a fault.</summary>
    public string GetDebugData() =>
        JsonSerializer.Serialize(m_player.Items, Records.HintedIndented) + "\n\n"
        + JsonSerializer.Serialize(m_opHistory, Records.HintedIndented) + "\n\n"
        + JsonSerializer.Serialize(m_opUpdateHistory, Records.HintedIndented) + "\n\n";

    public void DebugAddDecoration(string id)
    {
        Log.Info("Inventory.DebugAddDecoration() id == " + id);
        m_player.AddItem(new InventoryItemBase(ItemTypes.Decoration, id));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        m_player = PlayerState.Current;
        m_player.Changed += SetDirty;
        m_player.CountChanged += OnCountChanged;
        m_player.LifeGained += OnLifeGained;
        m_player.CountsShown += OnCountsShown;
        Load();
        EventManager.Connect(Events.UserChanged, Load);
        Prefs.Saving += SaveIfDirty;
    }

    protected override void Tick() => SaveIfDirty();

    protected override void OnDestroyed()
    {
        EventManager.Disconnect(Events.UserChanged, Load);
        if (UserPrefs.Instance is { } prefs)
        {
            prefs.Save();
            prefs.Saving -= SaveIfDirty;
        }

        m_player.Changed -= SetDirty;
        m_player.CountChanged -= OnCountChanged;
        m_player.LifeGained -= OnLifeGained;
        m_player.CountsShown -= OnCountsShown;
        base.OnDestroyed();
    }

    private static void OnCountChanged(InventoryItemBase item, int delta, bool show) =>
        EventManager.SendEvent(new InventoryItemCountChangedEvent { item = item, delta = delta, showImmediate = show });

    private static void OnLifeGained() => AudioWrapper.Instance.PostEvent("ui_gainheart");

    private static void OnCountsShown()
    {
        if (PopupManager.Instance?.StatusBar is { } statusBar)
            statusBar.CounterUpdateSuspended = false;
    }

    private void SaveIfDirty()
    {
        if (m_isDirty)
            Save();
    }

    private void Replace(OperationUpdateItem update)
    {
        int at = m_opUpdateHistory.FindIndex(pending => IsSameItem(pending.itemToUpdate, update.itemToUpdate));
        if (at < 0)
            m_opUpdateHistory.Add(update);
        else
            m_opUpdateHistory[at] = update;
    }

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
            string aside = key + ".damaged." + World.Current.Time.Provider.GetUtcNow().ToUnixTimeMilliseconds().ToString(CultureInfo.InvariantCulture);
            Prefs.SetString(aside, text);
            Log.Error($"Inventory :: Load :: {key} can't be read and was set aside as {aside}: {fault.Message}");
            return [];
        }
    }

    private void EnsureStartItems()
    {
        m_player.EnsureStartItems();
        m_hardCoins = Counter(ItemTypes.HardCoin);
        m_birdCoins = Counter(ItemTypes.BirdCoin);
        m_craftingToken = Counter(ItemTypes.CraftingToken);
        m_craftingEventToken = Counter(ItemTypes.CraftingEventToken);
        m_boosterPyrraAndVexel = Counter(ItemTypes.PreGameBoosterPyrraAndVexel);
        m_boosterThudra = Counter(ItemTypes.PreGameBoosterThudra);
        m_boosterPyrraVexelThudra = Counter(ItemTypes.PreGameBoosterPyrraVexelThudra);
        m_boosterHulvar = Counter(ItemTypes.BoosterHulvar);
        m_boosterHammer = Counter(ItemTypes.BoosterHammer);
        m_boosterColorRemover = Counter(ItemTypes.BoosterColorRemover);
        m_lives = m_player.Items.OfType<LivesInventoryItem>().First();
        if (m_isDirty)
            Save();
    }

    private ConsumableInventoryItem Counter(ItemTypes type) => m_player.EnsureConsumableItem(type, 0);

    private void BringUpToDate(bool isKnown)
    {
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

        var earned = (GameConfig.RoomConfigs ?? []).SelectMany(room => room.roomHatchlings ?? [])
            .TakeWhile(entry => entry.unlockLevel <= progress.LastLevelIndex);
        foreach (var entry in earned)
        {
            ApplyOperation(new OperationAddHatchling(entry.hatchling ?? "", null, true));
            string? outfit = IslandData.Instance?.GetHatchlingInfo(entry.hatchling)?.outfits.FirstOrDefault()?.outfitId;
            if (outfit == null || GetHatchlingItem(entry.hatchling) is not { } hatchling)
                continue;
            ApplyOperation(new OperationBuy(NewOutfitItem(outfit), 0, 1, ItemTypes.BirdCoin));
            hatchling.outfitId = outfit;
            ApplyOperation(new OperationUpdateItem(hatchling));
        }

        TutorialBase.SetPersistentProgress(TutorialBase.GetTutorialFlagsForLevelProgress(progress.LastLevelIndex));
    }
}
