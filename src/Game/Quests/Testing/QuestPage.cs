using System.Globalization;
using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>Wins quests without a level of theirs being played.</summary>
internal sealed class QuestPage(DebugPanel panel, SceneObject page)
{
    private const int UsualProgress = 5;
    private const int MostCells = 63;
    private const string NoQuest = "quest is null";

    private Label m_output = null!;

    /// <summary>The one whose levels are played, else the one that runs.</summary>
    private static CompleteLevelsQuest? Current => GameManager.Instance?.CurrentQuest ?? Quests?.GetActiveCompleteLevelsQuest();

    private static QuestManager? Quests => QuestManager.Instance;

    public void Build()
    {
        m_output = DebugPanel.AddInfo(page, "Output", isLeftColumn: false);
        panel.AddButton(page, "Local data", () => m_output.Text = UserPrefs.Instance?.GetString("Quests") ?? "");
        panel.AddButton(page, "Set progress to end", () => SetProgress(int.MaxValue, "DebugSetQuestToEnd"));
        panel.AddButton(page, "Set progress to end (NO SEND)", () => SetProgress(int.MaxValue, null));
        panel.AddSwitchedInput(
            page, "Set quest progress (toggle SEND)", (Current?.Objective.count ?? UsualProgress).ToString(CultureInfo.InvariantCulture),
            (text, isSent) => SetProgress(int.TryParse(text, CultureInfo.InvariantCulture, out int wanted) ? wanted : UsualProgress, isSent ? "DebugSetQuest" : null),
            isLeftColumn: true);
        panel.AddButton(page, "Complete Quest", static () =>
        {
            if (Current is { } quest)
                GameClient.Instance?.CompleteQuest(quest.uniqueId, TellReward);
            else
                Log.Info(NoQuest);
        });
        panel.AddButton(page, "Complete Campaign Quest", static () =>
        {
            if (Quests?.CurrentCampaignData is { } campaign && Quests.GetActiveCampaignQuest(campaign.id) is { } quest)
                GameClient.Instance?.CompleteQuestDebug(quest.uniqueId, TellReward);
            else
                Log.Info(NoQuest);
        });
        panel.AddButton(page, "Complete Linear Campaign", static () =>
        {
            if (Quests?.CurrentCampaignData == null)
                Log.Info("currentCampaign is null, nothing to complete");
            else
                GameClient.Instance?.DebugCompleteLinearCampaign(static (error, _) => Tell(error, "Linear campaign completed!", "Failed to complete linear campaign!"));
        });
    }

    internal static void Tell(GameRequestError error, string success, string failure)
    {
        if (error == GameRequestError.NoError)
            Log.Info(success);
        else
            Log.Error(failure);
    }

    private static void TellReward(GameRequestError error, QuestCompleteResponse? answer) => Tell(
        error, "Reward:\n" + JsonSerializer.Serialize(answer?.giftItems, Records.HintedIndented), "Failed to complete quests! " + error);

    /// <summary>The server hears of it at once only for a reason.</summary>
    private void SetProgress(int wanted, string? reason)
    {
        if (Current is not { } quest || quest.CalculateIsCompleted())
        {
            m_output.Text = "No active non-completed quests!";
            return;
        }

        quest.Objective.SetProgress(Math.Min(wanted, quest.Objective.count));
        if (quest is DiggerQuest { DiggerObjective: var dig } && dig.progress == dig.count)
            DigAll(quest, dig);
        Quests!.Save();
        if (reason != null)
            GameClient.Instance?.PlayerStatus(false, reason);
    }

    /// <summary>The server keeps the field, and would cover it again.</summary>
    private static void DigAll(CompleteLevelsQuest quest, DiggerObjective dig)
    {
        for (int cell = 0; cell < Math.Min(dig.count, MostCells); cell++)
        {
            if (!dig.IsHoleDug(cell))
                Inventory.Instance!.ApplyOperation(new Inventory.OperationDig(cell, quest.uniqueId));
        }

        dig.fieldBits = long.MaxValue;
    }
}
