namespace Plumora.Board;

/// <summary>What the player can do without spending a move. Afterwards the board only settles.</summary>
public partial class CrumbixGameLogic
{
    private readonly List<TileObject> m_colorRemoverTargets = [];

    /// <summary>Drops a hero onto a cell and blasts the cell clear.</summary>
    public virtual void UsePowerUp(IntVec2 tile)
    {
        var hero = (HeroTileObject)m_tileObjectFactory.CreateTileObject(tile.x, tile.y, TileObject.Type.Hero2, true);
        hero.CreatedFromPowerup = true;
        hero.Creator = TileObject.Creators.Booster;
        hero.InitialX = tile.x;
        hero.InitialY = tile.y;

        // The blast is stamped one step later, so that it plays after the hero has appeared.
        IncrementObjectUpdateCounter();
        BlastTile(tile, hero);
        DecrementObjectUpdateCounter();

        m_grid.AddTileObject(tile.x, tile.y, hero);
        GameEvents.Handler.Created(hero);
        StartBoosterTurn();
        IncrementObjectUpdateCounter();
    }

    /// <summary>Strikes the topmost piece that feels it, or else the cell.</summary>
    public virtual void UseHammerPowerUp(IntVec2 tile)
    {
        ApplyHammerPowerupDamage(tile);
        StartBoosterTurn();
    }

    /// <summary>Removes every piece of the chosen piece's colour.</summary>
    public virtual void UseColorRemoverPowerUp(IntVec2 tile)
    {
        ApplyColorRemoverPowerupDamage(tile);
        StartBoosterTurn();
    }

    /// <summary>Puts a charging booster on a random cell, and may hit three random pieces as well.</summary>
    public void ApplyPreGameWennet(bool isDamageThreeTiles)
    {
        List<IntVec2> cells = [];
        foreach (var tile in m_grid.Tiles)
        {
            if (tile.TileType is not (GridTile.Type.Inactive or GridTile.Type.PassThrough) && !GridTile.IsSpawner(tile.TileType))
            {
                cells.Add(new IntVec2(tile.X, tile.Y));
            }
        }

        TileObject? booster = null;
        if (cells.Count > 0)
        {
            var cell = cells[m_random.NextInt(cells.Count)];
            ChargingBoosterTileObject.DisposeTileObjects(this, cell.x, cell.y, true);
            booster = m_tileObjectFactory.CreateTileObject(cell.x, cell.y, TileObject.Type.HeroChargingBooster, true);
            m_grid.AddTileObject(cell.x, cell.y, booster);
            GameEvents.Handler.Created(booster);
            GameEvents.Handler.ChargingBoosterApplied(m_grid.GetTile(cell)!);
        }

        if (isDamageThreeTiles)
        {
            DamageRandomMatchables(3, booster);
        }
    }

    private void DamageRandomMatchables(int count, TileObject? damager)
    {
        List<IntVec2> cells = [];
        for (int x = 0; x < m_grid.Width; x++)
        {
            for (int y = 0; y < m_grid.Height; y++)
            {
                if (m_grid.GetTopTileObject(x, y) is { IsMatchable: true })
                {
                    cells.Add(new IntVec2(x, y));
                }
            }
        }

        for (int i = 0; i < count && cells.Count > 0; i++)
        {
            int drawn = m_random.NextInt(cells.Count);
            ApplyDamage(cells[drawn].x, cells[drawn].y, 0, damager);
            cells.RemoveAt(drawn);
        }
    }

    private void BlastTile(IntVec2 tile, TileObject hero)
    {
        // Repeats for tough pieces and for what they release. What no hit can harm ends it.
        bool isAnyHarmed;
        do
        {
            isAnyHarmed = false;
            for (int z = m_grid.GetTileObjectCount(tile.x, tile.y) - 1; z >= 0; z--)
            {
                if (m_grid.GetTileObject(tile.x, tile.y, z) is { IsDisposed: false } tileObject)
                {
                    int health = tileObject.Health;
                    ApplyDamage(tile.x, tile.y, z, hero);
                    tileObject.UpdatePostCascade(this);
                    isAnyHarmed |= tileObject.IsDisposed || tileObject.Health < health;
                }
            }
        }
        while (isAnyHarmed);

        m_grid.ApplyTileDamage(tile.x, tile.y, hero);
        m_grid.ApplyTileDamage(tile.x, tile.y, hero);
    }

    private void ApplyHammerPowerupDamage(IntVec2 tile)
    {
        if (GetHammerTarget(tile.x, tile.y) is { IsDisposed: false } target)
        {
            GameEvents.Handler.HammerUsed(m_grid.GetTile(tile)!, target);
            ApplyDamage(tile.x, tile.y, target.Z, null);
            target.UpdatePostCascade(this);
            return;
        }

        m_grid.ApplyTileDamage(tile.x, tile.y, null);
        if (m_grid.GetTile(tile) is { } struck)
        {
            GameEvents.Handler.HammerUsed(struck, null);
        }
    }

    /// <summary>The piece that the hammer would strike; none where it would strike the ground.</summary>
    public TileObject? GetHammerTarget(int x, int y)
    {
        for (int z = m_grid.GetTileObjectCount(x, y) - 1; z >= 0; z--)
        {
            if (m_grid.GetTileObject(x, y, z) is { } tileObject && !IsIgnoreHammer(tileObject))
            {
                return tileObject;
            }
        }

        return null;
    }

    private static bool IsIgnoreHammer(TileObject tileObject) =>
        tileObject.IsHero || tileObject.IsDeflector || tileObject.TileObjectType == TileObject.Type.Static4 || IsFreeFish(tileObject)
            || tileObject is TurtleFlatTileObject { Luggage.IsHero: true };

    private static bool IsFreeFish(TileObject tileObject) => tileObject is { TileObjectType: TileObject.Type.Fish, Health: -1 };

    private static bool IsIgnoreColorRemover(TileObject tileObject) => !TileObject.IsMatchableType(tileObject.TileObjectType);

    private void ApplyColorRemoverPowerupDamage(IntVec2 tile)
    {
        var chosen = m_grid.GetTopTileObject(tile);
        if (chosen is TurtleFlatTileObject turtle)
        {
            chosen = turtle.Luggage;
        }

        if (chosen is not { IsDisposed: false } || IsIgnoreColorRemover(chosen))
        {
            return;
        }

        bool spreadsGrass = m_grid.GetIsGrass(tile.x, tile.y);
        m_colorRemoverTargets.Clear();
        foreach (var tileObject in m_grid.GetTileObjects())
        {
            if (tileObject != chosen && tileObject.TileObjectType == chosen.TileObjectType)
            {
                m_colorRemoverTargets.Add(tileObject);
                IntVec2 cell = (tileObject.Owner ?? tileObject).TilePosition();
                spreadsGrass |= m_grid.GetIsGrass(cell.x, cell.y);
            }
        }

        GameEvents.Handler.ColorRemoverUsed(m_grid.GetTile(tile), chosen);
        foreach (var tileObject in m_colorRemoverTargets)
        {
            GameEvents.Handler.ColorRemoverUsed(null, ApplyColorRemoverHit(tileObject, spreadsGrass, false));
        }

        ApplyColorRemoverHit(chosen, spreadsGrass, true).UpdatePostCascade(this);
    }

    /// <summary>Hits a piece, or who carries it, with what lies right above and below; returns the piece that was hit.</summary>
    private TileObject ApplyColorRemoverHit(TileObject tileObject, bool spreadsGrass, bool hitsHeroAbove)
    {
        bool isCarried = tileObject is { IsLuggage: true, Owner: not null };
        var target = isCarried ? tileObject.Owner! : tileObject;
        int x = target.TileX;
        int y = target.TileY;
        int z = isCarried ? target.Z : target.Z - 1;
        if (spreadsGrass)
        {
            m_grid.GetTileInternal(x, y)?.ApplySpreadingGrass(null);
        }

        var below = m_grid.GetTileObject(x, y, Math.Max(z, 0));
        var above = m_grid.GetTileObject(x, y, target.Z + 1);
        if (above is { IsDisposed: false } && (hitsHeroAbove || !above.IsHero))
        {
            above.ApplyDamage(null, this, TileObject.DisposeReasons.ColorRemover);
        }

        target.ApplyDamage(null, this, TileObject.DisposeReasons.ColorRemover);
        if (below is { IsDisposed: false })
        {
            below.ApplyDamage(null, this, TileObject.DisposeReasons.ColorRemover);
        }

        if (z < 1 && below is null or { IsDisposed: true })
        {
            m_grid.ApplyTileDamage(x, y, null);
        }

        return target;
    }
}
