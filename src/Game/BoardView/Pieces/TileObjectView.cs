using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// The view of one piece: it places and dresses the object, and passes what the playback asks for to the controllers
/// beside it.
/// </summary>
public sealed partial class TileObjectView : Component
{
    /// <summary>How much higher luggage rides than a layer's height.</summary>
    private const float LuggageVerticalOffset = 0;

    private TutorialHighlighter? m_tutorialHighlighter;
    private TileObjectView? m_luggageTileObjectView;
    private TileObjectView? m_ownerTileObjectView;
    private bool m_hasBeenOnFloor;
    private bool m_isInWaterLastFrame;

    public Picture? m_sprite;
    public List<Sprite> m_sprites = [];
    public Figure? m_animation;
    public SceneObject? m_spriteGoo;
    public SceneObject? m_spriteIce;
    public SceneObject? m_wave;
    public SceneObject? m_waveGoo;
    public SceneObject? m_waveIce;
    public Template? m_waveParticlesTemplate;
    public TileObject? m_tileObject;
    public Template? m_particlesOnDestroy;
    public Template? m_particlesOnDestroyByHero;
    public Template? m_particlesOnDestroyByWinningSequence;
    public Template? m_particlesOnDestroyInGoo;
    public Template? m_particlesOnTakeDamage;
    public Template? m_particlesOnMorphIntoPyrra;
    public Template? m_particlesOnMorphIntoVexel;
    public Template? m_particlesOnMorphIntoThudra;
    public Template? m_particlesOnMorphIntoGlint;
    public Template? m_particlesOnCharging;
    public Template? m_particlesOnChargingInWater;
    public string m_soundOnTakeDamage = "";
    public string m_soundOnDestroy = "";
    public string m_soundOnHeroDeath = "";
    public SceneObject? m_highlight;
    public Picture? m_spriteShadow;
    public bool m_disableSpriteUpdate;
    public int m_disableDamage = -1;
    public float m_stacked_scale_coefficient = 0.75f;
    public float m_stacked_scale_y_offset;
    public float m_water_y_offset;
    public SceneObject? m_collectToken;
    public SceneObject? m_bingoToken;
    public SceneObject? m_raidToken;
    public SceneObject? m_colorRemoverSelectionEffect;
    public SceneObject? m_colorRemoverDestroyEffect;
    public Template? m_colorRemoverLaserHitEffect;
    public Template? m_colorRemoverExplodeEffect;
    public SceneObject? m_objectiveHighlight;
    public SceneObject? m_rectangleNoDrop;
    public Template? m_flyingLevelGoal;
    public Template? m_flyingLevelGoalGoo;
    public Template? m_flyingLevelGoalIce;

    /// <summary>Its first fall scales it in.</summary>
    public bool IsFromSpawner { get; set; }

    public bool IsStartOpaque { get; set; } = true;
    public float ZMultiplier { get; set; } = 1;

    /// <summary>What sways when something bursts near by.</summary>
    public PieceLife? Life { get; set; }

    /// <summary>The fall that moves the view now, or moved it last. The next one waits for its end.</summary>
    internal BaseCascadingAction? CurrentFall { get; set; }

    /// <summary>Waits above the screen for its drop, or is on its way.</summary>
    internal bool IsFallingIn { get; set; }

    /// <summary>The cell as far as playback has brought the piece.</summary>
    public int ViewTileX { get; set; }
    public int ViewTileY { get; set; }

    public Picture? SpriteMain => m_sprite;
    public Picture? SpriteShadow => m_spriteShadow;
    public List<Sprite> Sprites => m_sprites;
    public Figure? Animation => m_animation;
    public Animator? Animator { get; private set; }
    public TileObject? TileObject => m_tileObject;
    public Picture? SpriteGoo => m_spriteGoo?.Get<Picture>();
    public bool IsStacked { get; private set; }

    /// <summary>The layer as far as playback has shown it; it may lag behind the piece's.</summary>
    public int DynamicZ { get; private set; }

    public bool IsDisableSpriteUpdate
    {
        get => m_disableSpriteUpdate;
        set => m_disableSpriteUpdate = value;
    }

    public int DisableDamage
    {
        get => m_disableDamage;
        set => m_disableDamage = value;
    }

    public float StackedScaleCoeffient => m_stacked_scale_coefficient;
    public float CurrentLocalScaleCoefficient => ShouldScaleDown ? m_stacked_scale_coefficient : 1;

    public TileObjectView? LuggageView
    {
        get
        {
            if (m_luggageTileObjectView == null && m_tileObject is TurtleFlatTileObject { Luggage: { } luggage })
                m_luggageTileObjectView = Stage?.GetTileObjectView(luggage);
            return m_luggageTileObjectView;
        }
    }

    public TileObjectView? OwnerView
    {
        get
        {
            if (m_ownerTileObjectView == null && m_tileObject?.Owner is { } owner)
                m_ownerTileObjectView = Stage?.GetTileObjectView(owner);
            return m_ownerTileObjectView;
        }
    }

    public bool IsInWaterOrWaterVortexTile => GridTile.IsWaterOrWaterVortex(ViewTileType);
    public bool IsInWaterTile => GridTile.IsWater(ViewTileType);
    public bool IsInWaterVortexTile => GridTile.IsWaterVortex(ViewTileType);
    public bool IsInWaterVortexStartTile => GridTile.IsWaterVortexStart(ViewTileType);
    public bool IsInWaterVortexEndTile => GridTile.IsWaterVortexEnd(ViewTileType);
    public bool IsInWaterOrWaterVortex => IsOnFloor && IsInWaterOrWaterVortexTile;
    public bool IsInWater => IsOnFloor && IsInWaterTile;
    public bool IsInWaterVortex => IsOnFloor && IsInWaterVortexTile;
    public bool IsInGoo => m_tileObject is { IsMatchable: true, IsInGoo: true };
    public bool IsInIce => m_tileObject is { IsMatchable: true, IsInIce: true };

    /// <summary>Rides on another piece.</summary>
    public bool IsLuggage => m_tileObject is { IsLuggage: true };

    /// <summary>The lowest row and the first column count as outside.</summary>
    public bool IsInGrid
    {
        get
        {
            var cell = RoundedCell;
            return Stage is { } stage && cell.x > 0 && cell.y > 0 && cell.x < stage.Width && cell.y < stage.Height;
        }
    }

    public bool ShouldScaleDown => DynamicZ >= 1 && !m_hasBeenOnFloor;
    public bool ShouldScaleUp => m_hasBeenOnFloor || DynamicZ == 0;

    public bool IsAnimatedWithAnimator =>
        Animator != null && m_tileObject is { } piece
        && (piece is { IsHero: false, IsFish: false, IsEnemy: false }
            || piece.TileObjectType is TileObject.Type.Lava or TileObject.Type.LavaGoo or TileObject.Type.StaticMushroom);

    public bool IsDeadFlower => m_tileObject is { TileObjectType: TileObject.Type.StaticFlower, Health: 0 };

    private static GridView? Stage => LevelManager.Instance?.m_gridView;

    /// <summary>What is carried, or stands on another piece, stays dry.</summary>
    internal bool IsOnFloor => m_tileObject is { Z: 0, IsLuggage: false };

    /// <summary>In cells, counted from the middle of the first one.</summary>
    internal Vector2 PlaceOnBoard => Transform.LocalPosition.AsVector2();

    private IntVec2 RoundedCell => new((int)MathF.Round(PlaceOnBoard.X), (int)MathF.Round(PlaceOnBoard.Y));

    /// <summary>Until then a shockwave has it in the air.</summary>
    internal float HopsUntil { get; set; }

    /// <summary>What moves counts where it is drawn, what stays or only hops where it belongs.</summary>
    private GridTile.Type ViewTileType
    {
        get
        {
            if (LevelManager.Instance?.Grid is not { } grid || m_tileObject is not { } piece)
                return GridTile.Type.Inactive;
            var cell = RoundedCell;
            // An explosive that is still above the board isn't in the water that it falls into.
            if (piece.IsStatic || IsInGoo || HopsUntil > World.Time.Time || (piece.IsExplosion && grid.GetIsInteractive(cell.x, cell.y)))
                cell = new IntVec2(piece.TileX, piece.TileY);
            return grid.GetTileType(cell.x, cell.y);
        }
    }

    /// <summary>
    /// The place below the board: a higher row lies behind a lower one, each layer nearer by half a row, and a character
    /// farther right before the one on its left.
    /// </summary>
    public static Vector3 GetTileObjectViewPosition(float gridX, float gridY, int gridZ, int movementZ, TileObjectView view)
    {
        var piece = view.m_tileObject;
        bool isLuggage = view.IsLuggage;
        if (isLuggage && piece!.Owner is { } owner)
            gridZ = movementZ = owner.Z + 1;
        float y = GridView.m_blockHeight * movementZ * view.ZMultiplier + gridY + (isLuggage ? LuggageVerticalOffset : 0);
        if (view is { DynamicZ: >= 1, IsStacked: true } && !isLuggage)
        {
            if (view.DynamicZ >= 2)
                y += view.m_stacked_scale_y_offset * (view.DynamicZ - 1);
            if (view.IsInWaterOrWaterVortexTile)
                y += view.m_water_y_offset * view.DynamicZ;
        }

        float z = gridY - 0.5f * gridZ;
        if (isLuggage || piece is { IsHero: true } or { IsEnemy: true })
            z -= 0.05f * gridX;
        return new Vector3(gridX, y, z);
    }

    public void SetTileObject(TileObject tileObject)
    {
        m_tileObject = tileObject;
        if (tileObject.Creator == TileObject.Creators.SnowLizard)
            IsStartOpaque = false;
    }

    public void InitStackingSystem()
    {
        UpdateDynamicZ(m_tileObject!.Z);
        InitIsOnFloor();
        InitIsStacked();
    }

    public void InitIsStacked() => SetStacked(m_tileObject!.Z >= 1 || (m_tileObject.Z == 0 && IsLuggage));

    public void InitIsOnFloor() => CheckIsOnFloor(m_tileObject!.Z);

    public void CheckIsOnFloor(int dynamicZ) => m_hasBeenOnFloor |= dynamicZ == 0;

    public void UpdateDynamicZ(int dynamicZ) => DynamicZ = dynamicZ;

    public void CheckIsStacked(int dynamicZ)
    {
        if (m_hasBeenOnFloor)
            SetStacked(false);
        SetStacked(dynamicZ > 0);
    }

    public void SetStacked(bool isStacked)
    {
        if (IsStacked == isStacked)
            return;
        IsStacked = isStacked;
        Transform.SetScale(isStacked ? m_stacked_scale_coefficient : 1);
    }

    public void StartAppear()
    {
        // A nest can send a bird off in the turn in which it hatches. Its flight has begun, but it counts as any other.
        if (m_tileObject is not HeroTileObject { IsLaunched: true })
            (OnAppear ?? OnStartIdle)();
        if (m_tileObject is { IsHero: true, IsCollectColorPartyToken: true } hero && hero.Creator != TileObject.Creators.LevelEndExtraBooster)
            Get<CollectColorPartyTokenController>()?.ShowTokenCollectedAnim();
    }

    public void RefreshPosition()
    {
        var piece = m_tileObject!;
        // What is carried stays on the cell where it was taken up.
        var place = piece is { IsLuggage: true, Owner: { } owner } ? owner : piece;
        Transform.LocalPosition = GetTileObjectViewPosition(place.X, place.Y, piece.Z, piece.MovementZ, this);
    }

    /// <summary>To a place in the world, with what it carries.</summary>
    public void Move(float x, float y, float z)
    {
        Transform.Position = new Vector3(x, y, z);
        RefreshWave();
        if (LuggageView is { IsAlive: true } luggage)
            luggage.Transform.Position = new Vector3(x, y + GridView.m_blockHeight + LuggageVerticalOffset, z - 0.15f);
    }

    public void HandleMoved(float duration, IntVec2 from, IntVec2 to)
    {
        OnMove?.Invoke(duration, from, to);
        RefreshShadowAndHighlight();
        RefreshShadowOfUpperNeighbor();
    }

    public string GetCurrentAnimationName() => m_animation?.CurrentName ?? "";

    protected override void OnFirstRun()
    {
        m_sprite ??= Get<Picture>();
        Animator = Get<Animator>();
        m_tutorialHighlighter = Get<TutorialHighlighter>();
        if (m_tutorialHighlighter?.IsDimmedOnStart() ?? false)
            ForceTransparent(m_tutorialHighlighter.MatchableAlpha);
        else if (IsStartOpaque)
            ForceOpaque();
        else if (m_tileObject?.TileObjectType == TileObject.Type.Fish)
            ForceSpawning();
        else
            ForceTransparent();
        if (IsFromSpawner)
            ForceSpawning();
        m_isInWaterLastFrame = IsInWaterOrWaterVortex;
        // Whole, though the turn that brings it may have struck it already: the blows are still to be seen.
        RefreshSprite(true, true, m_tileObject?.MaxHealth ?? -1);
        InitCollectToken();
        InitBingoToken();
        InitRaidToken();
    }

    protected override void OnDestroyed()
    {
        if (m_tileObject is not { } piece)
            return;
        if (piece.IsCollectToken)
            GetToken<CollectTokenController>()?.ShowTokenCollectedAnim();
        if (piece.IsCollectBingoToken)
            GetToken<CollectBingoTokenController>()?.ShowTokenCollectedAnim();
        if (piece.IsCollectRaidToken)
            GetToken<CollectRaidTokenController>()?.ShowTokenCollectedAnim();
        Stage?.RemoveTileObjectView(piece);
    }

    /// <summary>The tokens of other events derive from the plain one, so the very class decides.</summary>
    private T? GetToken<T>() where T : CollectTokenController
    {
        foreach (var component in Object.Components)
        {
            if (component.GetType() == typeof(T))
                return (T)component;
        }

        return null;
    }
}
