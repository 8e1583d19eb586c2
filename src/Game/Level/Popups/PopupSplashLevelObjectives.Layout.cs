using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class PopupSplashLevelObjectives
{
    private const float GoalSize = 200;

    private SceneObject m_goals = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSplashLevelObjectives>(popup =>
    {
        var made = popup.Object.DressPopup(880, spacing: 0, top: 116, bottom: 84);
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDirection = PopupManager.Direction.Right;
        popup.m_closeDirection = PopupManager.Direction.Right;
        popup.m_openDuration = 0.32f;
        popup.m_closeDuration = 0.24f;
        popup.m_moveInEasing = Ease.OutBack;
        popup.m_moveInOvershoot = 0.5f;
        popup.m_goals = made.AddRow("Goals", 20).Sized(780, 290).Object;
        made.AddTitle("TID_LEVEL_NUMBER").Get<TextLocale>()!.m_applyTokens = true;
    });

    private void ShowGoals() => GoalRow.Fill(m_goals, GoalSize, isOpenOnly: false);
}
