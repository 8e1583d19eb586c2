using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class PopupSplashLevelObjectives
{
    private const float GoalSize = 200;

    private SceneObject m_objectiveParent = null!;
    private Label m_levelText = null!;
    private TitleController m_titleController = null!;
    private LevelDecoration m_decoration = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSplashLevelObjectives>(popup =>
    {
        var made = popup.Object.DressPopup(880, spacing: 0, top: 116, bottom: 84);
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDirection = PopupManager.Direction.Right;
        popup.m_closeDirection = PopupManager.Direction.Right;
        popup.m_openDuration = 0.32f;
        popup.m_closeDuration = 0.24f;
        popup.m_autoCloseDelay = 1.1f;
        popup.m_moveInEasing = Ease.OutBack;
        popup.m_moveInOvershoot = 0.5f;
        popup.m_objectiveParent = made.AddRow("Goals", 20).Sized(780, 290).Object;
        popup.m_levelText = made.AddTitle("TID_TITLE_LEVEL");
        popup.m_titleController = TitleController.AddTo(popup.m_levelText);
        popup.m_decoration = LevelDecoration.AddTo(made);
    });

    private FlyingObjectiveIcon AddGoal(PopupOutOfTurns.LevelObjectiveModel goal, int count)
    {
        float size = Math.Min(GoalSize, m_objectiveParent.Rect.Width / Math.Max(1, count) - 40);
        return FlyingObjectiveIcon.AddTo(m_objectiveParent, goal.icon, goal.goalCount, size);
    }
}
