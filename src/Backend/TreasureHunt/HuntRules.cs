using Plumora.Backend.Rivals;
using Plumora.Game.LiveEvents;

namespace Plumora.Backend.TreasureHunt;

/// <summary>A whole hunt as the game plays it, for those whom nobody watches.</summary>
public static class HuntRules
{
    public const int RoadLength = 24;
    public const int StartDice = 3;

    /// <summary>The points that these levels lead to when all dice are rolled at once. More levels never bring less.</summary>
    public static int Play(IEnumerable<PlayedLevel> levels, int[] diceOfStreak, Draws chance)
    {
        int points = 0, step = 0, lap = 0, streak = 0, dice = StartDice;
        var road = new Boosts(ref chance);
        foreach (var level in levels)
        {
            if (level.IsWon)
            {
                dice += diceOfStreak.Length == 0 ? 0 : diceOfStreak[Math.Min(streak, diceOfStreak.Length - 1)];
                streak = Math.Min(streak + 1, TreasureHuntLogic.MaxStreak);
            }
            else
            {
                streak = 0;
            }

            for (; dice > 0; dice--)
            {
                int gained = 0;
                for (int left = chance.Next(TreasureHuntLogic.DieSides) + 1; left > 0; left--)
                {
                    if (++step == RoadLength)
                    {
                        (step, lap) = (0, lap + 1);
                        road = new Boosts(ref chance);
                    }

                    gained += TreasureHuntLogic.PointsOnFirstLap + lap;
                }

                points += gained * road.FactorAt(step);
            }
        }

        return points;
    }

    /// <summary>The two gifts of a road that count in points.</summary>
    private readonly struct Boosts
    {
        private readonly int m_double;
        private readonly int m_triple;

        public Boosts(ref Draws chance)
        {
            m_double = chance.Next(RoadLength - 1) + 1;
            m_triple = chance.Next(RoadLength - 2) + 1;
            if (m_triple >= m_double)
                m_triple++;
        }

        public int FactorAt(int step) => step == m_double ? 2 : step == m_triple ? 3 : 1;
    }
}
