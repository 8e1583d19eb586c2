using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>What the game's server runs its leaderboards and leagues with.</summary>
public sealed partial class ServerConfig : Component
{
    public const int MIN_LIMIT = 2;
    public const int MAX_LIMIT = 100;

    private const string RecordName = "serverConfig";

    private Data m_data = new();
    private string m_validateMessage = "";

    public Data EditorData => m_data;

    /// <summary>As it is joined from all files of the content.</summary>
    public static Data Read(BuiltInConfig config) => JsonSerializer.Deserialize<Data>(config.Read(RecordName), Records.Plain)!;

    public string GetJsonData() => JsonSerializer.Serialize(m_data, Records.Indented);

    public void SetJsonData(string jsonData) => m_data = JsonSerializer.Deserialize<Data>(jsonData, Records.Plain) ?? m_data;

    public void LoadFromData(string data) => SetJsonData(data);

    public ValidationResult Validate(params object[] dependencies)
    {
        m_validateMessage = FindFault() ?? "";
        return new ValidationResult(m_validateMessage.Length == 0, m_validateMessage);
    }

    public bool HasValidLeaderboardLimits() => Boards.All(board => board.limit is >= MIN_LIMIT and <= MAX_LIMIT);

    public bool HasValidLeaderboardIds() =>
        Boards.All(board => !string.IsNullOrEmpty(board.id)) && Boards.DistinctBy(board => board.id).Count() == Boards.Length;

    public bool HasValidLeaderboardPrizeTiers(LeaderboardConfig leaderboard) => FindTierFault(leaderboard) == null;

    public bool HasValidLeaderboardPrizes(LeaderboardTierConfig tier, int tierIndex, string leaderboardId) =>
        FindPrizeFault(tier, tierIndex, leaderboardId) == null;

    public static bool IsValidLeaderboardprizeType(Inventory.ItemTypes type) => type is Inventory.ItemTypes.HardCoin or Inventory.ItemTypes.BirdCoin
        or Inventory.ItemTypes.Decoration or Inventory.ItemTypes.PreGameBoosterPyrraAndVexel or Inventory.ItemTypes.PreGameBoosterThudra
        or Inventory.ItemTypes.PreGameBoosterPyrraVexelThudra or Inventory.ItemTypes.UnlimitedLives;

    private LeaderboardConfig[] Boards => m_data.leaderboards ?? [];

    private string? FindFault()
    {
        if (m_data.seasonLeague is { } season && ValidateLeauge(season) is { } problem)
            return "Season league is invalid :: " + problem;
        if (!HasValidLeaderboardIds())
            return "Invalid leaderboard id - id must be set and unique";
        if (!HasValidLeaderboardLimits())
            return $"Invalid leaderboard limit found! Must be between {MIN_LIMIT} and {MAX_LIMIT}";
        if (!HasValidSuperStreakLeagueBucket())
            return "Invalid super streak league buckets count! Must set count = " + StrengthBuckets;
        return Boards.Select(FindTierFault).FirstOrDefault(fault => fault != null);
    }

    private static string? FindTierFault(LeaderboardConfig board)
    {
        var tiers = board.prizeTiers ?? [];
        if (tiers.Length == 0)
            return "No leaderboard prize tiers found on leaderboard: " + board.id;
        if (tiers[0].rank != 1)
            return "First prize tier not for rank 1 on leaderboard: " + board.id;
        for (int i = 0; i < tiers.Length; i++)
        {
            if (i > 0 && tiers[i].rank <= tiers[i - 1].rank)
                return "prize tier ranks in wrong order on leaderboard: " + board.id;
            if (FindPrizeFault(tiers[i], i, board.id) is { } fault)
                return fault;
        }

        return null;
    }

    private static string? FindPrizeFault(LeaderboardTierConfig tier, int index, string? board)
    {
        var prizes = tier.prizes ?? [];
        if (prizes.Length == 0)
            return $"prize tier {index} has no prizes on leaderboard: {board}";
        if (Array.Exists(prizes, prize => prize.count <= 0 || !IsValidLeaderboardprizeType(prize.type)))
            return $"prize tier {index} contains invalid prize type or count on leaderboard: {board}";
        return Array.Exists(prizes, prize => prize.type == Inventory.ItemTypes.Decoration && string.IsNullOrEmpty(prize.stringId))
            ? $"prize tier {index} has no stringId for decoration prize on leaderboard: {board}"
            : null;
    }
}
