using Plumora.Backend.Boards;
using Plumora.Backend.Rivals;
using Plumora.Backend.Web;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Bingo;

/// <summary>The board of a bingo in teams. Its seats belong to the teams in their order, and every shape that somebody has won is a point.</summary>
internal sealed class TeamKind : BoardKind
{
    public const string Kind = "teambingo";

    private const int Side = 5, Cells = Side * Side;
    private const int FirstShells = 3;

    /// <summary>Nobody brings more shells out of a level than three. Most bring them all.</summary>
    private const double ShareWithThree = 0.75;

    /// <summary>As players get them one after the other; the last one repeats. For each shape all places where it can lie, each cell a bit.</summary>
    private static readonly int[][][] s_cards =
    [
        MakeCard(QuestConfig.BingoPattern.HLine3, QuestConfig.BingoPattern.Box2, QuestConfig.BingoPattern.CrossX, QuestConfig.BingoPattern.Frame, QuestConfig.BingoPattern.Full),
        MakeCard(QuestConfig.BingoPattern.HLine2, QuestConfig.BingoPattern.FSlash3, QuestConfig.BingoPattern.VLine5, QuestConfig.BingoPattern.CrossX, QuestConfig.BingoPattern.Full),
    ];

    public override string Name => Kind;

    public override int GetSize(ServerSettings settings, int league) => RulesOf(settings) is { } rules ? rules.teamSize * rules.teamLeagueSize : 0;

    public override int Count(IEnumerable<PlayedLevel> levels, Draws chance) => FindBingos(levels, chance).Count;

    internal static QuestConfig.BingoConfig? RulesOf(ServerSettings settings) => Array.Find(settings.Events.eventConfig?.bingoConfigs ?? [], static config => config.isSocial);

    /// <summary>
    /// When somebody has won a shape who opens their cards with the shells of these levels. They play the cards that players get, with
    /// luck of their own.
    /// </summary>
    internal static List<DateTime> FindBingos(IEnumerable<PlayedLevel> levels, Draws chance)
    {
        var found = new List<DateTime>();
        int[] cells = [.. Enumerable.Range(0, Cells)];
        int shells = FirstShells, card = 0, count = 0, opened = 0, won = 0;
        foreach (var level in levels.Where(static level => level.IsWon))
        {
            shells += chance.NextShare() < ShareWithThree ? 3 : 2;
            for (; shells > 0; shells--)
            {
                if (count == Cells)
                    (card, count, opened, won) = (Math.Min(card + 1, s_cards.Length - 1), 0, 0, 0);
                int drawn = count + chance.Next(Cells - count);
                (cells[count], cells[drawn]) = (cells[drawn], cells[count]);
                opened |= 1 << cells[count++];
                for (int shape = 0; shape < s_cards[card].Length; shape++)
                {
                    if ((won & 1 << shape) != 0 || !IsComplete(s_cards[card][shape], opened))
                        continue;
                    won |= 1 << shape;
                    found.Add(level.Time);
                }
            }
        }

        return found;
    }

    private static bool IsComplete(int[] places, int opened)
    {
        foreach (int place in places)
        {
            if ((opened & place) == place)
                return true;
        }

        return false;
    }

    private static int[][] MakeCard(params QuestConfig.BingoPattern[] card) => [.. card.Select(FindPlaces)];

    private static int[] FindPlaces(QuestConfig.BingoPattern pattern)
    {
        if (BingoShape.Of(pattern) is not { } shape)
        {
            return
            [
                .. new BingoLogic().SetData(new PlayerRecords(), new MiniEventInfo { numbers = new int[Cells] }).PatternList(pattern)
                    .Select(static cells => Enumerable.Range(0, Cells).Where(cell => cells[cell]).Sum(static cell => 1 << cell)),
            ];
        }

        return
        [
            .. from row in Enumerable.Range(0, Side - shape.Rows + 1)
               from column in Enumerable.Range(0, Side - shape.Columns + 1)
               select shape.Cells.Sum(cell => 1 << (row + cell.Row) * Side + column + cell.Column),
        ];
    }
}
