using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Debug;

/// <summary>
/// Reads the log of a level's inputs, which testers copy from their panel, and hands the inputs out again at a pace that can be
/// followed. Of several attempts in one log the newest counts.
/// </summary>
public sealed partial class LevelReplayController(string log)
{
    private const string StreakOutfit = "ch5_h6_outfit1";

    private static readonly ItemTypes[] s_birds = [ItemTypes.InGameBoosterPyrra, ItemTypes.InGameBoosterVexel, ItemTypes.InGameBoosterThudra];

    private readonly string[] m_moveData = log.Split('\n');
    private readonly float m_timeBetweenMovesSec = 3;
    private LevelReplayData? m_levelData;
    private int m_currentEventIndex;
    private float m_lastEventFetchTime;

    /// <summary>Asked any longer, the log would only repeat that it is over.</summary>
    public bool HasInputsLeft => m_currentEventIndex < (m_levelData?.Moves.Length ?? 0);

    private static float Now => World.Current.Time.RealTime;

    public LevelReplayData PlayLevelInClipboard()
    {
        m_currentEventIndex = 0;
        return GetLevelData();
    }

    public LevelReplayData GetLevelData()
    {
        var data = m_levelData = new LevelReplayData();
        try
        {
            int start = FindNewestAttempt();
            data.name = Need("#" + start)[3];
            data.seed = int.Parse(Need("SEED:")[1], CultureInfo.InvariantCulture);
            data.hash = Need("HASH:")[1];
            data.PreBoostersActivated = ReadThree("PREBOOSTERS:");
            data.StreakBirds = ReadThree("STREAKBIRDS:");
            string gift = Need("GIFTBIRDS:")[1];
            data.giftItem = gift == "N/A" ? null : new LevelBoundInventoryItem { itemTypeNum = (int)ItemTypes.LevelBoundInventoryItem, stringId = gift, count = 1 };
            data.Conditions = LevelConditions.Read(key => GetLineData(key, start)?[1..]);
            List<PlayerInputEvent> moves = [];
            while (GetMoveData(start + moves.Count + 1) is { } move)
                moves.Add(move);
            data.Moves = [.. moves];
            data.IsWhole = true;

            string[] Need(string key) => GetLineData(key, start) ?? throw new FormatException(key);
            bool[] ReadThree(string key) => [.. Need(key)[1..4].Select(static word => word == "True")];
        }
        catch (Exception fault) when (fault is FormatException or OverflowException or IndexOutOfRangeException or ArgumentException)
        {
            Log.Error("The clipboard does not contain valid move data (or parsing failed).");
        }

        return data;
    }

    public bool IsLevelReplayRunning() => m_levelData is { seed: not -1 };

    public int GetSeed() => m_levelData?.seed ?? -1;

    public bool[] GetBoosterActivations() => m_levelData?.PreBoostersActivated ?? new bool[3];

    public bool[] GetStreakBirds() => m_levelData?.StreakBirds ?? new bool[3];

    public bool HasAnyStreakBirds() => GetStreakBirds().Contains(true);

    public StreakBenefitInfo? GetLevelStreakBenefit() => HasAnyStreakBirds()
        ? new StreakBenefitInfo { boosters = [.. s_birds.Where((_, place) => GetStreakBirds()[place])], outfitId = StreakOutfit }
        : null;

    public LevelConditions GetConditions() => m_levelData?.Conditions ?? new LevelConditions();

    /// <summary>An old log doesn't tell how many there were, but there were enough for all in it.</summary>
    public int GetMoves(int authored) => GetConditions().Moves ?? Math.Max(authored, m_levelData?.Moves.Length ?? 0);

    public LevelBoundInventoryItem? GetGiftItem() => m_levelData?.giftItem;

    /// <summary>None until enough time has gone by since the last one, however fast the game runs.</summary>
    public PlayerInputEvent? GetNextPlayerInputEvent()
    {
        if (m_levelData == null || Now < m_lastEventFetchTime + m_timeBetweenMovesSec)
            return null;
        if (HasInputsLeft)
            return m_levelData.Moves[m_currentEventIndex];
        Log.Info("No more player inputs in level replay data");
        return null;
    }

    public void MarkInputEventUsed()
    {
        m_currentEventIndex++;
        m_lastEventFetchTime = Now;
    }

    /// <summary>The highest number behind which a board is described; an attempt that was begun anew goes on in the same log.</summary>
    private int FindNewestAttempt()
    {
        int newest = 0, number = 0;
        foreach (string line in m_moveData)
        {
            number = NumberOf(line) ?? number;
            if (Fields(line)[0] == "SEED:")
                newest = Math.Max(newest, number);
        }

        return newest;
    }

    /// <summary>The first line with this key: an input, or a part of the description that follows the attempt's own line.</summary>
    private string[]? GetLineData(string key, int attempt)
    {
        int? number = null;
        foreach (string line in m_moveData)
        {
            number = NumberOf(line) ?? number;
            string[] fields = Fields(line);
            if (fields[0] == key && (key[0] == '#' || number == null || number == attempt))
                return fields;
        }

        return null;
    }

    private PlayerInputEvent? GetMoveData(int number)
    {
        if (GetLineData("#" + number, number) is not { Length: >= 5 } fields)
            return null;
        var input = new PlayerInputEvent { name = fields[1] };
        switch (fields[1])
        {
            case "MOVE" or "HERO":
                string[] cells = fields[4].Split("->");
                (input.pos1, input.pos2, input.playoutEvent) = (GetLoc(cells[0]), GetLoc(cells[1]), PlayoutInputEvents.Move);
                return input;
            case "BOMB" or "HAMMER":
                input.pos1 = input.pos2 = GetLoc(fields[5]);
                input.playoutEvent = fields[1] == "BOMB" ? PlayoutInputEvents.UseBomb : PlayoutInputEvents.UseHammer;
                return input;
            default:
                return null;
        }
    }

    private static IntVec2 GetLoc(string text) =>
        text.Split(',') is [var x, var y] ? new IntVec2(int.Parse(x, CultureInfo.InvariantCulture), int.Parse(y, CultureInfo.InvariantCulture)) : throw new FormatException(text);

    private static string[] Fields(string line) => line.Replace("\r", "").TrimStart(' ').Split(' ');

    private static int? NumberOf(string line) =>
        line.TrimStart(' ') is ['#', .. var rest] && int.TryParse(rest.Split(' ')[0], CultureInfo.InvariantCulture, out int number) ? number : null;
}
