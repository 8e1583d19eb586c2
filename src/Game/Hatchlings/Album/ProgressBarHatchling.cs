/*
 * Switches a marker between two looks: on the way, with picture and level, and complete, with a
 * tick in place of the picture. SetHatchling goes through SetLevel, and AnimateTick through
 * SetComplete, so those two methods alone decide what is visible.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling on the way through an area: its picture and its level, or a tick.</summary>
public sealed partial class ProgressBarHatchling : Component
{
    private static readonly Color s_outline = Color.Black;

    public int HatchlingLevel { get; private set; }

    /// <summary>None: the next one that comes by level.</summary>
    public void SetHatchling(GameConfig.RoomHatchling? hatchling)
    {
        // Without progress this asks for level 0 + 1 = 1. If nothing is left to unlock, the marker
        // stays as it was.
        hatchling ??= GameConfig.CalculateNextHatchlingUnlockForLevel((GameProgress.Instance?.LastLevelIndex ?? 0) + 1);
        if (hatchling == null)
            return;
        SetLevel(hatchling.unlockLevel);
        if (HatchlingThumbnailCache.Instance?.GetThumbnail(hatchling.hatchling, HatchlingThumbnailCache.NoOutfit, unloadAtlas: true) is { } picture)
            m_hatchlingIcon.Sprite = picture;
    }

    public void SetLevel(int level)
    {
        HatchlingLevel = level;
        m_tick.Object.SetActive(false);
        m_hatchlingIcon.Object.SetActive(true);
        m_levelText.Object.SetActive(true);
        m_levelText.Text = level.ToString(CultureInfo.InvariantCulture);
        m_levelText.OutlineColor = s_outline;
    }

    public void SetComplete()
    {
        // The level label and HatchlingLevel are left alone; SetLevel undoes the rest.
        m_hatchlingIcon.Object.SetActive(false);
        m_tick.Object.SetActive(true);
        m_levelText.OutlineColor = m_levelTextOutlineCompleteColor;
    }

    public void AnimateTick()
    {
        SetComplete();
        Sounds.ButtonPress();
        var tick = m_tick.Object;
        // An earlier tween still running would fight over the scale set next.
        tick.StopTweens();
        tick.Transform.SetScale(0);
        tick.ScaleTo(1, 0.4f).SetEase(Ease.OutBounce);
    }
}
