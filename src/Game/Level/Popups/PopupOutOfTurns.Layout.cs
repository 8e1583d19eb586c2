using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed partial class PopupOutOfTurns
{
    private const int FewLeft = 6;
    private const float GoalSize = 150;

    private Label m_title = null!;
    private Label m_text = null!;
    private SceneObject m_goals = null!;
    private Button m_continue = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupOutOfTurns>(popup =>
    {
        popup.ComesFromBelow();
        popup.m_customSounds = true;
        var made = popup.Object.DressPopup(940, spacing: 28);
        made.AddPerchedBird("vexel", -390, "SCARED");
        made.AddPerchedBird("pyrra", 390, "SCARED");
        popup.m_text = made.AddText("Text", "TID_OUT_OF_MOVES_TEXT", 48, Kit.Brown).Sized(800, 60).GrowingDown();
        var missing = made.AddPicture("Missing", "ui/panel_inner").Sized(800, 270).Object;
        popup.m_goals = missing.AddRow("Goals", 20).Fill(20, 16, 20, 16).Object;
        popup.m_continue = made.AddTextButton("Continue", "TID_BUTTON_MORE_MOVES", popup.OnContinue, "green", 600).Breathing();
        made.AddTextButton("Again", "TID_BUTTON_TRY_AGAIN", popup.OnAgain, "orange", 460);
        popup.m_title = made.AddTitle("TID_TITLE_OUT_OF_MOVES", 680);
    });

    private static bool IsClose =>
        GameHUD.Instance?.m_objectivesPanel?.m_objectives.Sum(static goal => goal.m_currentValue) <= FewLeft;

    private void ShowWays(bool canContinue)
    {
        m_continue.Object.SetActive(canContinue);
        m_title.SetTextId(canContinue ? "TID_TITLE_OUT_OF_MOVES" : "TID_TITLE_BLOCKED");
        m_text.SetTextId(!canContinue ? "TID_PROMPT_LEVEL_FAILED_EXPLANATION_BLOCKED"
            : IsClose ? "TID_OUT_OF_MOVES_CLOSE" : "TID_OUT_OF_MOVES_TEXT");
        GoalRow.Fill(m_goals, GoalSize, isOpenOnly: true);
    }
}
