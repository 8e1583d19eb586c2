using Plumora.Board;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.BoardView;

/// <summary>
/// Plays by itself: a hero that has something to hit first, else the move that the rules suggest. A level that was lost is played
/// otherwise: one that always begins alike would be lost by the same moves for ever.
/// </summary>
public sealed partial class GridInput
{
    private const float SecondsBeforeDrag = 0.15f;
    private const float SecondsBeforeRelease = 0.4f;

    /// <summary>After a lost attempt one suggestion in so many gives way to another swap.</summary>
    private const int SuggestionsForOneWhim = 4;

    private bool m_isAutoPlaying;
    private HeroTileObject? m_autoSelectedHero;
    private IntVec2 m_autoTarget;
    private float m_idleTime;
    private float m_releaseTime;

    private static bool WasLostBefore => GameProgress.Instance is { } progress && progress.GetLastLevelAttempts() > 1;

    private void StartAutoMove()
    {
        if (m_isAutoPlaying || m_selected != null || m_idleTime <= autoMoveDelay || Engine?.Suggestion is not { } suggestion)
            return;
        m_holdTime = 0;
        m_isAutoPlaying = true;
        m_autoSelectedHero = HeroWithClearHit();
        if (m_autoSelectedHero is { } hero)
            HandlePressed(new IntVec2(hero.TileX, hero.TileY));
        if (m_selected != null)
            return;

        m_autoSelectedHero = null;
        (var from, m_autoTarget) = FindOtherMove(Engine)
            ?? (new IntVec2(suggestion.SwitchFirstX, suggestion.SwitchFirstY), new IntVec2(suggestion.SwitchSecondX, suggestion.SwitchSecondY));
        HandlePressed(from);
        if (m_selected == null)
            ForgetAutoMove();
    }

    private void UpdateAutoMove()
    {
        if (m_holdTime <= SecondsBeforeDrag)
            return;
        if (m_releaseTime == 0)
        {
            HandleDrag(m_autoSelectedHero is { } hero
                ? new IntVec2(hero.TileX, hero.TileY) + GetHeroDirection(hero)
                : m_autoTarget);
            m_releaseTime = m_holdTime + SecondsBeforeRelease;
        }
        else if (m_holdTime > m_releaseTime)
        {
            ForgetAutoMove();
            HandleRelease();
        }
    }

    private void ForgetAutoMove()
    {
        m_isAutoPlaying = false;
        m_autoSelectedHero = null;
        m_idleTime = m_releaseTime = 0;
    }

    /// <summary>A windmill that can blow, or now and then any swap that matches.</summary>
    private static (IntVec2 From, IntVec2 To)? FindOtherMove(CrumbixGameLogic rules)
    {
        if (!WasLostBefore)
            return null;
        var grid = rules.Grid;
        foreach (var hero in grid.AllHeroes)
        {
            if (hero is ChargingBoosterTileObject { CanMove: true } && grid.GetTopTileObject(hero.TileX, hero.TileY) == hero
                && grid.GetNeigbours(hero.TileX, hero.TileY).Find(cell => ChargingBoosterTileObject.IsTarget(grid.GetTopTileObject(cell.X, cell.Y))) is { } colour)
            {
                return (new IntVec2(hero.TileX, hero.TileY), new IntVec2(colour.X, colour.Y));
            }
        }

        if (LookRandom.Next(SuggestionsForOneWhim) > 0)
            return null;
        for (int i = 0; i < 100; i++)
        {
            var from = new IntVec2(LookRandom.Next(grid.Width), LookRandom.Next(grid.Height));
            var way = LookRandom.Next(2) == 0 ? IntVec2.Right : IntVec2.Up;
            if (rules.GetMatchAfterMove(from.x, from.y, way.x, way.y).Exists(static match => match != null))
                return (from, from + way);
        }

        return null;
    }

    private static HeroTileObject? HeroWithClearHit()
    {
        var grid = Engine!.Grid;
        foreach (var hero in grid.AllHeroes)
        {
            // A finger would only reach what sits on it, or carries it.
            if (hero is HeroTileObject { Z: 0, IsLuggage: false } bird && grid.GetTopTileObject(bird.TileX, bird.TileY) == bird
                && (WasLostBefore || IsAskedFor(bird) || !FindHit(bird).IsZero))
            {
                return bird;
            }
        }

        return null;
    }

    /// <summary>What the goals ask for comes before anything else that could be hit.</summary>
    private static IntVec2 GetHeroDirection(HeroTileObject hero)
    {
        var best = BirdAim.GetBestFlight(Engine!, hero);
        if (WasLostBefore || BirdAim.MeetsGoal(Engine!, hero, best))
            return best;
        return FindHit(hero) is { IsZero: false } direction ? direction : IntVec2.GetRandomDir();
    }

    /// <summary>Toward the first thing worth hitting that the hero would reach, or zero.</summary>
    private static IntVec2 FindHit(HeroTileObject hero)
    {
        var grid = Engine!.Grid;
        foreach (var piece in grid.GetTileObjects())
        {
            if (piece != hero && IsTarget(piece) && Reach(piece.TileX, piece.TileY, hero) is { IsZero: false } direction)
                return direction;
        }

        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
            {
                if (grid.GetTileType(x, y) == GridTile.Type.Mud1 && Reach(x, y, hero) is { IsZero: false } direction)
                    return direction;
            }
        }

        return IntVec2.Zero;
    }

    private static bool IsTarget(TileObject piece) =>
        piece.IsEnemy
        || piece is { IsStatic: true, MaxHealth: >= 1 }
        || piece is { IsMatchable: true, IsInGoo: true }
        || piece is { IsFish: true, Health: >= -1 }
        || IsAskedFor(piece);

    /// <summary>A goal may also count the birds that fly.</summary>
    private static bool IsAskedFor(TileObject piece) => GameHUD.Instance?.m_objectivesPanel?.IsHighlightObjective(piece) == true;

    private static IntVec2 Reach(int x, int y, HeroTileObject hero)
    {
        int range = hero.DamageRange;
        if (Math.Abs(x - hero.TileX) <= range)
            return hero.TileY < y ? IntVec2.Up : IntVec2.Down;
        if (Math.Abs(y - hero.TileY) <= range)
            return hero.TileX < x ? IntVec2.Right : IntVec2.Left;
        return IntVec2.Zero;
    }
}
