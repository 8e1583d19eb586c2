/*
 * Picks the landing place for one bird. The constructor reads the objectives, and GetSmartTarget
 * then rates the cells that are neither near the bird nor reserved. Rate sends each cell to the
 * objective rules, the mud rule or the rules for other pieces, and Offer keeps the best candidate
 * of each group while plain pieces are collected on the side. The best objective wins over the
 * best other, and a random plain piece is drawn only when both are missing. Nothing is reserved
 * here; the result only names the target.
 */
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

/// <summary>
/// Chooses what a jumping bird lands on: what the open objectives need, then what is useful to clear, then any
/// plain piece by chance.
/// </summary>
internal sealed class SmartTargetSearch
{
    private const int RandomTries = 100;

    private readonly IGameLogic m_gameLogic;
    private readonly GameGrid m_grid;
    private readonly TileObject m_hero;
    private readonly List<ILevelObjective>? m_objectives;
    private readonly bool m_isMudNeeded;
    private readonly List<TileObject> m_plainTargets = [];
    private ObjectSmartTarget? m_bestObjective;
    private ObjectSmartTarget? m_bestOther;

    public SmartTargetSearch(IGameLogic gameLogic, TileObject hero)
    {
        m_gameLogic = gameLogic;
        m_grid = gameLogic.Grid;
        m_hero = hero;
        // Another kind of game logic or win condition gives null here; then no piece counts as an
        // objective and no mud is needed, but the other rules still apply.
        m_objectives = ((gameLogic as GameLogic)?.LevelWinCondition as CrumbixLevelWinCondition)?.GetObjectives();
        m_isMudNeeded = IsMudNeeded();
    }

    /// <summary>
    /// Needs a new instance for each choice: the best candidates and the plain list aren't cleared,
    /// so a second call would start from the results of the first. Returns null when no cell offers
    /// anything.
    /// </summary>
    public SmartTarget? GetSmartTarget()
    {
        foreach (var tile in m_grid.Tiles)
        {
            // The jump itself hits the bird's own cell and the four around it.
            if (Math.Abs(tile.X - m_hero.X) + Math.Abs(tile.Y - m_hero.Y) > 1 && !tile.IsSmartTargeted)
            {
                Rate(tile);
            }
        }

        // The two groups are never compared by number: an objective of priority 43 beats another
        // piece of priority 1.
        if ((m_bestObjective ?? m_bestOther) is { } best)
        {
            return new SmartTarget
            {
                smartTargetTileObject = best.m_tileObject,
                smartTargetTile = best.m_gridTile,
            };
        }

        return GetRandomTileObjectFromList() is { } plain ? new SmartTarget { smartTargetTileObject = plain } : null;
    }

    private void Rate(IGridTile tile)
    {
        var top = m_grid.GetTopTileObject(tile.X, tile.Y);
        if (top is not null && IsObjective(top))
        {
            RateObjective(top, tile);
        }
        else if (m_isMudNeeded && GridTile.IsMud(tile.TileType))
        {
            // The cell itself is offered, not the piece on it, and Mud2 goes ahead of other mud. A
            // piece on needed mud that is no objective is neither rated nor added to the plain
            // list.
            Offer(ref m_bestObjective, new ObjectSmartTarget(null, tile, tile.TileType == GridTile.Type.Mud2 ? 17 : 18));
        }
        else if (top is not null)
        {
            RateOther(top, tile);
            // Independent of RateOther, so a matchable with no priority of its own is still there
            // for the random draw.
            if (TileObject.IsMatchableType(top.TileObjectType) && !top.IsInGoo && !top.IsInIce)
            {
                m_plainTargets.Add(top);
            }
        }
    }

    private void RateObjective(TileObject piece, IGridTile tile)
    {
        // A fish with health below 0 is never hit itself. At the bottom of its cell the target is
        // what lies in its way, with priority 1; higher up it is the piece it stands on, with
        // priority 2. If neither is found, the fish offers nothing.
        if (piece.TileObjectType == Type.Fish && piece.Health < 0)
        {
            if (piece.Z == 0)
            {
                Offer(ref m_bestObjective, FindBlockUnderFish(tile), 1);
            }
            else
            {
                Offer(ref m_bestObjective, PieceUnder(piece, tile), 2);
            }

            return;
        }

        int priority = GetObjectivePriority(piece);
        // Priority 0 means that the piece is not worth aiming at, even though an objective asks
        // for it.
        if (priority > 0)
        {
            Offer(ref m_bestObjective, piece.IsHero ? PieceToHitForHero(piece, tile) : piece, priority);
        }
    }

    /// <summary>
    /// Gives the rank of a piece that an objective needs, 1 and 2 being left to the fish above and
    /// 17 and 18 to mud. The first fitting arm counts, so named types come before goo and ice: a
    /// Blocker1 in goo gets 24, not 5, while a plain matchable in goo gets 5 instead of 43. Grass
    /// rolls start at 19 for GrassRollHP1 and rise by one with each following type value.
    /// </summary>
    private static int GetObjectivePriority(TileObject piece)
    {
        var type = piece.TileObjectType;
        return type switch
        {
            Type.Fish or Type.FishBasket => 3,
            Type.Static11 => 4,
            Type.EnemyWaterFrog => 6,
            Type.Enemy3 => 7,
            Type.Enemy4 => 8,
            Type.Enemy5 => 9,
            Type.Enemy12 => 10,
            Type.EnemyTurtleCactus => 11,
            Type.Enemy2 => 12,
            Type.Enemy1 => 13,
            Type.Enemy10 => 14,
            Type.Lava or Type.LavaGoo => 15,
            Type.Static10 => 16,
            >= Type.GrassRollHP1 and <= Type.GrassRollHP5 => 19 + (type - Type.GrassRollHP1),
            Type.Blocker1 => 24,
            Type.Blocker4 => 25,
            Type.Blocker2 => 26,
            Type.Blocker3 => 27,
            Type.StaticFlower => piece.Health == 1 ? 29 : 30,
            Type.Hero3 => 31,
            Type.Hero2 => 32,
            Type.Hero1 => 33,
            _ when TileObject.IsGemblockMarble(type) => 34 + HealthStep(piece),
            _ when TileObject.IsColoredLava(type) => 37 + HealthStep(piece),
            Type.StaticMushroom => 40,
            Type.Static7 => piece.Health == 1 ? 41 : 42,
            _ when piece.IsInGoo => 5,
            _ when piece.IsInIce => 28,
            _ when TileObject.IsMatchableType(type) => 43,
            _ => 0,
        };
    }

    /// <summary>
    /// Health 1 gives 0, 2 gives 1 and all else gives 2. Gem block marbles thus take 34 to 36 and
    /// coloured lava 37 to 39, just below the mushroom's 40.
    /// </summary>
    private static int HealthStep(TileObject piece) => piece.Health is 1 or 2 ? piece.Health - 1 : 2;

    private void RateOther(TileObject piece, IGridTile tile)
    {
        var type = piece.TileObjectType;
        // This scale is separate from the one for objectives. Hero4 has to stand before the hero
        // arm, which would otherwise give it 2.
        int priority = type switch
        {
            Type.Lava or Type.LavaGoo => 1,
            Type.Hero4 => 0,
            _ when TileObject.IsHeroType(type) => 2,
            _ when TileObject.IsExtraMoves(type) => 3,
            Type.Static11 => 4,
            _ when piece.IsInGoo => 4,
            _ when piece.IsInIce => 5,
            Type.Static1 => 6,
            Type.Static7 => 7,
            Type.Static5 => 8,
            _ => 0,
        };

        if (priority > 0)
        {
            Offer(ref m_bestOther, TileObject.IsHeroType(type) ? PieceToHitForHero(piece, tile) : piece, priority);
        }

        // A second offer for the same piece, which matters only when nothing better than 10 was
        // found: a plain matchable at a portal end is then chosen over the random draw.
        if (m_grid.IsPortalEnd(tile.X, tile.Y))
        {
            Offer(ref m_bestOther, piece, 10);
        }
    }

    /// <summary>A free fish is helped by clearing what it would fall on.</summary>
    private TileObject? FindBlockUnderFish(IGridTile tile)
    {
        // A fish on a portal start leaves through the portal, so the cell that matters is the far
        // end. Elsewhere it is the cell with y one lower, as rows count upwards.
        var below = m_grid.IsPortalStart(tile.X, tile.Y)
            ? m_grid.GetPortalEnd(tile.X, tile.Y)
            : m_grid.GetTile(tile.X, tile.Y - 1);
        // An empty or reserved cell, another fish and a Static4 give no target.
        if (below is null || below.IsSmartTargeted
            || m_grid.GetTopTileObject(below.X, below.Y) is not { } top
            || top.IsFish || top.TileObjectType == Type.Static4)
        {
            return null;
        }

        if (top.TileObjectType == Type.Hero4 && top.Z == 0)
        {
            return null;
        }

        return top.IsHero ? PieceToHitForHero(top, below) : top;
    }

    /// <summary>
    /// A hero on top of something is reached through the piece beneath it; one at the bottom, with
    /// Z 0, is the target itself.
    /// </summary>
    private TileObject? PieceToHitForHero(TileObject hero, IGridTile tile) =>
        hero.Z > 0 ? PieceUnder(hero, tile) : hero;

    private TileObject? PieceUnder(TileObject piece, IGridTile tile) =>
        m_grid.GetTileObject(tile.X, tile.Y, piece.Z - 1);

    /// <summary>
    /// Callers may pass the result of a lookup directly, since null is dropped here.
    /// </summary>
    private static void Offer(ref ObjectSmartTarget? best, TileObject? piece, int priority)
    {
        if (piece is not null)
        {
            Offer(ref best, new ObjectSmartTarget(piece, null, priority));
        }
    }

    /// <summary>Of equal candidates the first one stays: the one in the lowest row, then the leftmost.</summary>
    private static void Offer(ref ObjectSmartTarget? best, ObjectSmartTarget candidate)
    {
        if (best is null || candidate.priority < best.Value.priority)
        {
            best = candidate;
        }
    }

    private TileObject? GetRandomTileObjectFromList()
    {
        if (m_plainTargets.Count == 0)
        {
            return null;
        }

        // Prefers pieces away from the bird. The pieces beside it that get this far are the
        // diagonal ones: at an offset of 1 and 1 the distance is 2, which passes the filter in
        // GetSmartTarget, but IsBesideHero still holds.
        for (int i = 0; i < RandomTries; i++)
        {
            var candidate = m_plainTargets[m_gameLogic.Random.NextInt(m_plainTargets.Count)];
            if (!IsBesideHero(candidate))
            {
                return candidate;
            }
        }

        // Reached only if all the draws hit pieces beside the bird, so this list has at least one
        // entry.
        var beside = m_plainTargets.FindAll(IsBesideHero);
        return beside.Count == 0 ? null : beside[m_gameLogic.Random.NextInt(beside.Count)];
    }

    private bool IsBesideHero(TileObject piece) =>
        Math.Abs(piece.X - m_hero.X) <= 1 && Math.Abs(piece.Y - m_hero.Y) <= 1;

    private bool IsObjective(TileObject piece)
    {
        if (m_objectives is not null)
        {
            foreach (var objective in m_objectives)
            {
                // A completed objective no longer attracts birds, even if matching pieces are
                // left.
                if (!objective.IsCompleted && objective.IsTileObjectObjective(piece))
                {
                    return true;
                }
            }
        }

        return false;
    }

    private bool IsMudNeeded()
    {
        if (m_objectives is not null)
        {
            foreach (var objective in m_objectives)
            {
                if (!objective.IsCompleted && objective.GetRequiredGridTileType() == GridTile.Type.Mud1)
                {
                    return true;
                }
            }
        }

        return false;
    }
}
