using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>What the pictures of a piece show: damage, goo, water, tokens.</summary>
public sealed partial class TileObjectView
{
    /// <summary>Without a health of its own to show (-1), the piece's damage chooses the picture.</summary>
    public void RefreshSprite(bool onStart, bool refreshHealth, int tileObjectHealth)
    {
        RefreshGoo(onStart);
        RefreshIce(false);
        var piece = m_tileObject!;
        bool isHeld = m_disableSpriteUpdate && piece.Damage == m_disableDamage;
        if (piece.TileObjectType != TileObject.Type.StaticFlower && !isHeld && refreshHealth
            && m_sprite != null && m_sprites.Count > 0 && (piece.IsStatic || piece.IsBreakable))
        {
            int damage = tileObjectHealth == -1 ? piece.Damage : piece.MaxHealth - tileObjectHealth;
            m_sprite.Sprite = m_sprites[Math.Clamp(damage, 0, m_sprites.Count - 1)];
        }

        RefreshWave();
        RefreshShadowAndHighlight();
    }

    public void RefreshGoo(bool onStart)
    {
        if (m_disableSpriteUpdate || m_spriteGoo == null)
            return;
        // Goo that is still to be played back isn't there yet.
        m_spriteGoo.SetActive(IsInGoo && !(onStart && (Stage?.IsAddGooEventExist(m_tileObject!) ?? false)));
        RefreshWave();
    }

    /// <summary>The ice itself is shown by its controller.</summary>
    public void RefreshIce(bool onStart)
    {
        if (m_spriteIce != null)
            RefreshWave();
    }

    public void RefreshWave()
    {
        RefreshWaterVortexState();
        bool isInWater = IsInWater;
        bool isFloating = isInWater || IsInWaterVortex;
        m_wave?.SetActive(isFloating && !IsInGoo && !IsInIce && !IsDeadFlower);
        m_waveGoo?.SetActive(isInWater && IsInGoo);
        m_waveIce?.SetActive(isInWater && IsInIce);
        if (isFloating == m_isInWaterLastFrame)
            return;
        m_isInWaterLastFrame = isFloating;
        if (Stage is { IsIdle: true })
            OnStartActivities();
        else
            OnStartIdle();
    }

    public void DisableWave()
    {
        m_wave?.SetActive(false);
        m_waveGoo?.SetActive(false);
        m_waveIce?.SetActive(false);
    }

    public void RefreshWaterVortexState()
    {
        if (Animator is not { } animator)
            return;
        bool isStart = IsInWaterVortexStartTile;
        if (animator.HasParameter("InVortexStartBool"))
            animator.SetFlag("InVortexStartBool", isStart);
        if (animator.HasParameter("InVortexEndBool"))
            animator.SetFlag("InVortexEndBool", !isStart && IsInWaterVortexEndTile);
    }

    /// <summary>What can't move shows that it stands on another piece.</summary>
    public void RefreshShadowAndHighlight()
    {
        if (m_highlight != null && m_tileObject is { } piece && (piece.IsStatic || !piece.CanMove) && !IsDeadFlower)
            m_highlight.SetActive(piece.Z > 0);
    }

    public void RefreshShadowOfUpperNeighbor()
    {
        var above = LevelManager.Instance?.Grid?.GetTopTileObject(m_tileObject!.TileX, m_tileObject.TileY + 1);
        Stage?.GetTileObjectView(above)?.RefreshShadowAndHighlight();
    }

    public void UpdateSpriteOpacity(float alpha)
    {
        var color = Color.White.WithAlpha(alpha);
        Paint(m_sprite, color);
        Paint(m_spriteShadow, color);
        Paint(SpriteGoo, color);
        Paint(m_spriteIce?.Get<Picture>(), color);
        Paint(m_collectToken?.Get<Picture>(), color);
        Paint(m_bingoToken?.Get<Picture>(), color);
        Paint(m_raidToken?.Get<Picture>(), color);
    }

    public void UpdateObjectScale(float scale) => Transform.SetScale(scale);

    public void ForceOpaque() => UpdateSpriteOpacity(1);

    public void ForceTransparent() => UpdateSpriteOpacity(0);

    public void ForceTransparent(float alpha) => UpdateSpriteOpacity(alpha);

    public void ForceSpawning() => UpdateObjectScale(0);

    /// <summary>Clips call it by this name, but mean the opacity.</summary>
    public void ForceScale(float value) => UpdateSpriteOpacity(value);

    public void FadeIn() => TweenSpriteOpacity(0, 1, null);

    public void TweenSpriteOpacity(float from, float to, Action? onComplete) =>
        World.Tweens.Value(Object, from, to, 1 / CascadingSpeed, alpha =>
        {
            var color = Color.White.WithAlpha(alpha);
            Paint(m_sprite, color);
            Paint(SpriteGoo, color);
            Paint(m_spriteIce?.Get<Picture>(), color);
        }).OnComplete(onComplete);

    /// <summary>New pieces come out from behind the board's rim: what still is above that height stays hidden.</summary>
    public void ShowBelow(float rim)
    {
        Cut(m_sprite, rim);
        Cut(SpriteGoo, rim);
        Cut(m_spriteIce?.Get<Picture>(), rim);
    }

    public void ScaleIn() => TweenObjectScale(0.1f, 1, null);

    public void TweenObjectScale(float from, float to, Action? onComplete) =>
        World.Tweens.Value(Object, from, to, 2 / CascadingSpeed, UpdateObjectScale).OnComplete(onComplete);

    public void Hover(bool on) => m_rectangleNoDrop?.SetActive(on);

    public void SetObjectiveHighlight(bool on) => m_objectiveHighlight?.SetActive(on);

    public void InitCollectToken() => SetCollectTokenEnabled(m_tileObject!.IsCollectToken);

    public void InitBingoToken() => SetBingoTokenEnabled(m_tileObject!.IsCollectBingoToken);

    public void InitRaidToken() => SetRaidTokenEnabled(m_tileObject!.IsCollectRaidToken);

    public void SetCollectTokenEnabled(bool on) => m_collectToken?.SetActive(on);

    public void SetBingoTokenEnabled(bool on) => m_bingoToken?.SetActive(on);

    public void SetRaidTokenEnabled(bool on) => m_raidToken?.SetActive(on);

    public void PreventTokenClaimAnimations()
    {
        var piece = m_tileObject!;
        piece.IsCollectBingoToken = false;
        piece.IsCollectToken = false;
        piece.IsCollectRaidToken = false;
        SetBingoTokenEnabled(false);
        SetCollectTokenEnabled(false);
        SetRaidTokenEnabled(false);
    }

    public void SetColorRemoverSelectionEnabled(bool on) => m_colorRemoverSelectionEffect?.SetActive(on);

    public void SetColorRemoverDestroyEnabled(bool on) => m_colorRemoverDestroyEffect?.SetActive(on);

    private static float CascadingSpeed => Stage?.m_cascadingInitialSpeed ?? 6.66f;

    private void Cut(Picture? picture, float rim)
    {
        if (picture?.Sprite is not { } sprite)
            return;
        float height = sprite.Size.Y * picture.UnitScale;
        float lowest = Transform.LocalPosition.Y - sprite.Pivot.Y * height;
        bool hasArrived = Transform.LocalPosition.Y <= rim - 0.5f;
        picture.Fill = FillDirection.BottomToTop;
        picture.FillAmount = hasArrived ? 1 : Math.Clamp((rim - lowest) / height, 0, 1);
    }

    private static void Paint(Picture? picture, Color color)
    {
        if (picture != null)
            picture.Color = color;
    }
}
