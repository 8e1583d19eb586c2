using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>Sand from the board builds a castle: four chests on the way up, then a bonus chest again and again. The server counts.</summary>
public sealed partial class CollectLogic : EventLogic
{
    private const int Tiers = 4;
    private const int MostWeight = 100;

    /// <summary>Nothing was shown yet of a castle that began with this very player.</summary>
    private const int FromTheGround = -1;

    private long? m_castle;
    private int m_start;

    public static CollectLogic? Running => MiniEventManager.Running<CollectLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Collect;

    public override void MakeUp() => MadeUpEvents.Run(MadeUpCastle.Make());

    public override bool IsActive => Info.tokens > 0;

    public int CurrentTokens => Info.tokens;

    /// <summary>What one bucket counts.</summary>
    public int CurrentTokenValue => Info.tokenValue;

    /// <summary>The share of new pieces that carry one.</summary>
    public float CurrentTokenWeight => Info.tokenWeight / 100f;

    /// <summary>As many as the player has seen on the castle. What was won before this run isn't shown again.</summary>
    public int PreviousTokens { get; set; }

    /// <summary>Where the tier began whose chest was reached last.</summary>
    public int LastStart { get; private set; }

    public int TierLength => Info.baseTierAmount;

    /// <summary>As many of the four are finished.</summary>
    public int CurrentTier => Info.baseTier;

    public int BonusTier => Info.bonusTier;

    public int ProgressStart => Info.progressStart;

    public int ProgressEnd => Info.progressEnd;

    public float ProgressPercent => ProgressEnd == ProgressStart ? 0 : (float)(CurrentTokens - ProgressStart) / (ProgressEnd - ProgressStart);

    public QuestConfig.ChestType BonusChest => Info.bonusTierRewards?.chest ?? default;

    public GachaGiftItem[] BonusRewards => Convert(Info.bonusTierRewards);

    /// <summary>Beyond the ends of the row the nearest one counts.</summary>
    public QuestConfig.ChestType GetChest(int tier) => FindTier(tier)?.chest ?? default;

    public GachaGiftItem[] GetRewards(int tier) => Convert(FindTier(tier));

    public ValidationResult Validate(params object[] dependencies)
    {
        string fault = Info.baseTierAmount != Tiers ? "Collect tokens event: Current implementation does not support less/more than 4 tiers."
            : Info.tokenWeight < 1 ? "Collect tokens event: tokenWeight needs to be positive"
            : Info.tokenWeight > MostWeight ? "Collect tokens event: tokenWeight can not be over 100"
            : "";
        if (fault.Length > 0)
            Log.Error(fault);
        return new ValidationResult(fault.Length == 0, fault);
    }

    protected override void OnBound()
    {
        if (m_castle != null && m_castle != Info.startTime)
            (PreviousTokens, m_start) = (FromTheGround, 0);
        m_castle = Info.startTime;
        if (m_start != Info.progressStart)
            (LastStart, m_start) = (m_start, Info.progressStart);
        if (Info.tokens == 0)
            PreviousTokens = FromTheGround;
        else if (PreviousTokens == 0)
            PreviousTokens = Info.tokens;
    }

    private static GachaGiftItem[] Convert(RewardTierResponse? tier) => tier == null ? [] : [.. RewardUtils.ConvertToGachaGiftItem(tier.rewards)];

    private RewardTierResponse? FindTier(int tier) => Info.baseTierRewards.ElementAtOrDefault(Math.Clamp(tier, 0, Math.Max(Info.baseTierRewards.Length - 1, 0)));
}
