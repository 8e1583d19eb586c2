using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>
/// The view of one piece: it places and dresses the object, and passes what the playback asks for to the controllers
/// beside it.
/// </summary>
public sealed partial class TileObjectView : Component
{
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

    public bool IsFromSpawner { get; set; }
    public bool IsStartOpaque { get; set; } = true;
    public float ZMultiplier { get; set; } = 1;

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

    public float CurrentLocalScaleCoefficient => throw new NotImplementedException();
    public TileObjectView? LuggageView => throw new NotImplementedException();
    public TileObjectView? OwnerView => throw new NotImplementedException();
    public bool IsInWaterOrWaterVortexTile => throw new NotImplementedException();
    public bool IsInWaterTile => throw new NotImplementedException();
    public bool IsInWaterVortexTile => throw new NotImplementedException();
    public bool IsInWaterVortexStartTile => throw new NotImplementedException();
    public bool IsInWaterVortexEndTile => throw new NotImplementedException();
    public bool IsInWaterOrWaterVortex => throw new NotImplementedException();
    public bool IsInWater => throw new NotImplementedException();
    public bool IsInWaterVortex => throw new NotImplementedException();
    public bool IsInGoo => throw new NotImplementedException();
    public bool IsInIce => throw new NotImplementedException();
    public bool IsLuggage => throw new NotImplementedException();
    public bool IsInGrid => throw new NotImplementedException();
    public bool ShouldScaleDown => throw new NotImplementedException();
    public bool ShouldScaleUp => throw new NotImplementedException();
    public bool IsAnimatedWithAnimator => throw new NotImplementedException();
    public bool IsDeadFlower => throw new NotImplementedException();

    public static Vector3 GetTileObjectViewPosition(float gridX, float gridY, int gridZ, int movementZ, TileObjectView view) => throw new NotImplementedException();

    public void SetTileObject(TileObject tileObject) => throw new NotImplementedException();

    public void InitStackingSystem() => throw new NotImplementedException();

    public void StartAppear() => throw new NotImplementedException();

    public void RefreshPosition() => throw new NotImplementedException();

    public void Move(float x, float y, float z) => throw new NotImplementedException();

    public void HandleMoved(float duration, IntVec2 from, IntVec2 to) => throw new NotImplementedException();

    public void RefreshShadowAndHighlight() => throw new NotImplementedException();

    public void RefreshShadowOfUpperNeighbor() => throw new NotImplementedException();

    public void RefreshSprite(bool onStart, bool refreshHealth, int tileObjectHealth) => throw new NotImplementedException();

    public void RefreshGoo(bool onStart) => throw new NotImplementedException();

    public void RefreshIce(bool onStart) => throw new NotImplementedException();

    public void RefreshWave() => throw new NotImplementedException();

    public void DisableWave() => throw new NotImplementedException();

    public void RefreshWaterVortexState() => throw new NotImplementedException();

    public void PortalAppear() => throw new NotImplementedException();

    public void PortalDisappear() => throw new NotImplementedException();

    public void VortexAppear() => throw new NotImplementedException();

    public void VortexDisappear() => throw new NotImplementedException();

    public void StartAnticipation() => throw new NotImplementedException();

    public void StartAnticipationDiagonal() => throw new NotImplementedException();

    public void StartFallingDown() => throw new NotImplementedException();

    public void StartContact() => throw new NotImplementedException();

    public void StartBounceDiagonal() => throw new NotImplementedException();

    public void StartCharacterFallingAnticipation(Action? onCompleted) => throw new NotImplementedException();

    public void StartCharacterFallingDown() => throw new NotImplementedException();

    public void StopCharacterFallingDown() => throw new NotImplementedException();

    public void OnAnimationAnticipationFinished() => throw new NotImplementedException();

    public void HandleTileObjectChanged(TileObjectView? changerView, GridViewEventInfo viewEvent, Action onComplete) => throw new NotImplementedException();

    public void HandleDamaged(TileObjectView? damagerView, GridViewEventInfo viewEvent) => throw new NotImplementedException();

    public void HandleEnemyAttacked(TileObjectView? attackedView, Action onComplete) => throw new NotImplementedException();

    public void HandleDisposed(Action? onInGridAnimationFinished, Action? onAnimationFinished, bool force = false) => throw new NotImplementedException();

    public void HandleDisposedByWinningSequence() => throw new NotImplementedException();

    public void OnDestroyAnimationFinished() => throw new NotImplementedException();

    public void HandleHeroDeath() => throw new NotImplementedException();

    public void GameCompleted() => throw new NotImplementedException();

    public void SetStacked(bool isStacked) => throw new NotImplementedException();

    public void ForceOpaque() => throw new NotImplementedException();

    public void FadeIn() => throw new NotImplementedException();

    public void ScaleIn() => throw new NotImplementedException();

    public void SetSuggestionActive(bool isActive) => throw new NotImplementedException();

    public void Hover(bool on) => throw new NotImplementedException();

    public void SetHeroSelectionVisible(bool isVisible, IntVec2 direction, bool isLaunched) => throw new NotImplementedException();

    public void SetObjectiveHighlight(bool on) => throw new NotImplementedException();

    public void PreventTokenClaimAnimations() => throw new NotImplementedException();

    public void SetColorRemoverSelectionEnabled(bool on) => throw new NotImplementedException();

    public void SetColorRemoverDestroyEnabled(bool on) => throw new NotImplementedException();

    public void CreateColorRemoverHitEffect() => throw new NotImplementedException();

    public void SetColorRemoverExplode() => throw new NotImplementedException();

    public void SpawnFlyingLevelGoal(SceneObject target, Action? onComplete) => throw new NotImplementedException();

    public void SpawnParticlesOnTakeDamage() => throw new NotImplementedException();

    public void SpawnParticlesOnMorphIntoHero() => throw new NotImplementedException();

    public void SpawnParticlesOnCharging() => throw new NotImplementedException();

    public void StopParticlesOnCharging() => throw new NotImplementedException();

    public void OnWaterSplashes() => throw new NotImplementedException();

    public string GetCurrentAnimationName() => throw new NotImplementedException();
}
