using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A hatchling that can't be invited yet, and what is missing.</summary>
public sealed partial class PopupItemIsLocked : PopupBase
{
    private int m_currentLevel;
    private int m_unlockLevel;

    /// <summary>With the level 0 it waits for the area before its own.</summary>
    public void Open(HatchlingInfo hatchling, int unlockLevel, int currentLevel)
    {
        m_unlockLevel = unlockLevel;
        m_currentLevel = currentLevel;
        m_nameText.SetText(() => hatchling.config.DisplayName);
        HatchlingPictureManager.Instance?.GetHatchlingPicture(hatchling.stringId, hatchling.outfits.FirstOrDefault()?.outfitId, (_, picture) =>
        {
            if (!IsAlive || picture == null)
                return;
            m_lockedBird.Sprite = picture;
            m_lockedBird.Color = Color.White.WithAlpha(0.5f);
        });
        Open();
    }

    public void OnPlay()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.CloseAllPopups();
        IslandMenus.Instance?.PlayButton.OnPlay();
    }

    public override void DebugOpen() => Open(IslandData.Instance!.GetHatchlingInfo("ch1_h3_marl")!, 8, 3);

    protected override void UpdateView()
    {
        base.UpdateView();
        m_promptText.SetText(m_unlockLevel == 0 ? "TID_COLL_COMPLETE_AREA_TO_UNLOCK" : "TID_PLAY_MORE_LEVELS_TO_FIND", m_unlockLevel - m_currentLevel);
    }
}
