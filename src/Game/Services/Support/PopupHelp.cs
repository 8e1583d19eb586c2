using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Answers what players ask most, and shows where the report of this run lies.</summary>
public sealed partial class PopupHelp : PopupBase
{
    private Label m_livesAnswer = null!;

    protected override void UpdateView() => m_livesAnswer.SetText("TID_HELP_ANSWER_1", GameConfig.TimeToRefillLifeSec / 60);

    private static void OnReportTapped()
    {
        Sounds.ButtonPress();
        long log = ExceptionsLog.Instance?.Logger.LastLumetLogId ?? 0;
        GameLogs.Show(log, () => PopupManager.Instance!.GetPopup<PopupPageAddress>()!.Open("TID_HELP_SHOW_REPORT", GameLogs.FolderOf(log)));
    }
}
