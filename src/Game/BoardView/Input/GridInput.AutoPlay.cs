using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Plays by itself: a hero that has something to hit first, else the move that the rules suggest.</summary>
public sealed partial class GridInput
{
    private const float SecondsBeforeDrag = 0.15f;
    private const float SecondsBeforeRelease = 0.4f;

    private bool m_isAutoPlaying;
    private HeroTileObject? m_autoSelectedHero;
    private float m_idleTime;
    private float m_releaseTime;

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
        HandlePressed(new IntVec2(suggestion.SwitchFirstX, suggestion.SwitchFirstY));
        if (m_selected == null)
            ForgetAutoMove();
    }

    private void UpdateAutoMove(Match suggestion)
    {
        if (m_holdTime <= SecondsBeforeDrag)
            return;
        if (m_releaseTime == 0)
        {
            HandleDrag(m_autoSelectedHero is { } hero
                ? new IntVec2(hero.TileX, hero.TileY) + GetHeroDirection(hero)
                : new IntVec2(suggestion.SwitchSecondX, suggestion.SwitchSecondY));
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

    private static HeroTileObject? HeroWithClearHit()
    {
        foreach (var hero in Engine!.Grid.AllHeroes)
        {
            if (hero is HeroTileObject { Z: 0 } bird && (IsAskedFor(bird) || !FindHit(bird).IsZero))
                return bird;
        }

        return null;
    }

    private static IntVec2 GetHeroDirection(HeroTileObject hero) =>
        FindHit(hero) is { IsZero: false } direction ? direction : IntVec2.GetRandomDir();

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
