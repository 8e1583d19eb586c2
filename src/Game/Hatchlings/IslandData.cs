using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Hatchlings;

/// <summary>The catalogue of hatchlings and their outfits.</summary>
public sealed partial class IslandData : SceneSingleton<IslandData, SingletonPolicyDontDestroy>
{
    private readonly Dictionary<string, HatchlingInfo> m_hatchlingsDataMap = [];
    private readonly Dictionary<string, OutfitInfo> m_outfitDataMap = [];
    private int m_hatchlingFillerLastRoom;
    private HatchlingFillerOutfitReplacement[] m_hatchlingFillerOutfitReplacements = [];
    private OutfitReplacement[] m_outfitReplacements = [];
    private GiftConfig.GiftBucketReward? m_defaultReplacement;
    private LevelUpPrice[] m_levelUpPrices = [];

    /// <summary>In the order of the rooms; built in unless it is set before the start.</summary>
    public HatchlingInfo[] m_hatchlingsData
    {
        get;
        set
        {
            field = value;
            BuildMaps();
        }
    } = [];

    /// <summary>Who lives in a room is made of this.</summary>
    public Template HatchlingTemplate { get; init; } = HatchlingBT.Template;

    /// <summary>Bursts around a hatchling that arrives, and around something new in a room.</summary>
    public Template BuyEffect3Template { get; init; } = ParticleEffect.Template("hatchling_joy");

    /// <summary>What has been said lately, also in rooms that the player has left since.</summary>
    public TakingTurns SpokenLines { get; } = new();

    /// <summary>An index out of range counts as the nearest.</summary>
    public HatchlingInfo GetHatchlingInfo(int hatchlingIndex) => m_hatchlingsData[Math.Clamp(hatchlingIndex, 0, m_hatchlingsData.Length - 1)];

    public HatchlingInfo? GetHatchlingInfo(string? stringId) => stringId == null ? null : m_hatchlingsDataMap.GetValueOrDefault(stringId);

    /// <summary>One of the first so many, or of all for a negative number.</summary>
    public HatchlingInfo GetRandomHatchlingInfo(int maxIndex) => m_hatchlingsData[LookRandom.Range(0, maxIndex < 0 ? m_hatchlingsData.Length : maxIndex)];

    public int GetHatchlingsCount() => m_hatchlingsData.Length;

    public List<OutfitInfo>? GetHatchlingSupportedOutfits(string? hatchlingId) => GetHatchlingInfo(hatchlingId)?.outfits;

    public int GetOutfitCount() => m_outfitDataMap.Values.Count(static outfit => !outfit.isHidden);

    public OutfitInfo? GetOutfitInfo(string? outfitId)
    {
        if (!string.IsNullOrEmpty(outfitId))
            return m_outfitDataMap.GetValueOrDefault(outfitId);
        Log.Error("Invalid argument outfitId: null or empty!");
        return null;
    }

    public HatchlingInfo? GetHatchlingInfoByOutfitId(string? outfitId) =>
        Array.Find(m_hatchlingsData, hatchling => hatchling.outfits.Exists(outfit => outfit.outfitId == outfitId));

    public IEnumerable<OutfitInfo.Rarity2> GetOutfitRarities(IEnumerable<InventoryItemBase> outfits)
    {
        foreach (var item in outfits)
        {
            if (GetOutfitInfo(item.stringId) is { } outfit)
                yield return outfit.rarity2;
            else
                Log.Error("IslandData :: GetOutfitRarities :: can't find outfitInfo for " + item.stringId);
        }
    }

    /// <summary>What raising an outfit from this level costs; none when it can't be raised.</summary>
    public LevelUpPrice? GetOutfitLevelUpPrice(int level, OutfitInfo.Rarity2 rarity) => HatchlingCatalogue.FindLevelUpPrice(m_levelUpPrices, level, rarity);

    protected override void OnCreate()
    {
        base.OnCreate();
        if (m_hatchlingsData.Length == 0)
            TakeBuiltIn(HatchlingCatalogue.Read(BuiltInConfig.Current));
    }

    /// <summary>Loading the player needs the catalogue, and what the last run received lies with the player.</summary>
    protected override void OnFirstRun()
    {
        LoadLocalData();
        Hatch.Services?.onLogin += OnLogin;
    }

    protected override void OnDestroyed()
    {
        Hatch.Services?.onLogin -= OnLogin;
        base.OnDestroyed();
    }

    private void TakeBuiltIn(HatchlingCatalogue catalogue)
    {
        m_hatchlingsData = [.. catalogue.hatchlings.Values];
        m_hatchlingFillerLastRoom = catalogue.hatchlingFillerLastRoom;
        m_hatchlingFillerOutfitReplacements = catalogue.hatchlingFillerOutfitReplacements;
        m_outfitReplacements = catalogue.outfitReplacements;
        m_defaultReplacement = catalogue.defaultReplacement;
        m_levelUpPrices = catalogue.levelUpPrices;
    }

    private void BuildMaps()
    {
        m_hatchlingsDataMap.Clear();
        m_outfitDataMap.Clear();
        foreach (var hatchling in m_hatchlingsData)
        {
            if (!m_hatchlingsDataMap.TryAdd(hatchling.stringId, hatchling))
                Log.Error("Duplicate hatchling: " + hatchling.stringId);
            foreach (var outfit in hatchling.outfits)
                m_outfitDataMap.TryAdd(outfit.outfitId, outfit);
        }
    }
}
