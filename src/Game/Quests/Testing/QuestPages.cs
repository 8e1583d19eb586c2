using System.Globalization;
using System.Text.Json;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Testers' pages for quests and for the seasons that they belong to.</summary>
public sealed class QuestPages : Feature, IHasDebugPages
{
    private const int FirstSeasonWithLeague = 3;
    private const int UsualProgress = 5;

    private static readonly string[] s_seasons = ["halloween", "xmas", "valentines", "underwater", "spring", "countyfair", "prehistoric", "pirates", "brasswick"];

    private static CompleteLevelsQuest? Played => GameManager.Instance?.CurrentQuest ?? QuestManager.Instance?.GetActiveCompleteLevelsQuest();

    public IEnumerable<DebugPage> DebugPages => [new(13, "Quest", AddQuestPanel), new(14, "HistoryCampaigns", AddHistoricalCampaignsPanel)];

    /// <summary>Plays a row of quests' levels in the saga's place. The switch begins, whichever way it goes.</summary>
    public static void AddQuestLevelChooser(DebugPanel panel, SceneObject page)
    {
        int start = 0, count = 200;
        panel.AddSwitchedText(page, "Start quest level", "", text => start = Number(text, start))
            .Switch.Changed += _ => GameManager.Instance!.DebugStartQuestLevelPatch(start, count);
        panel.AddSwitchedText(page, "Quest batch amount", count.ToString(CultureInfo.InvariantCulture), text => count = Number(text, count));
    }

    private static void AddQuestPanel(DebugPanel panel, SceneObject page)
    {
        var output = DebugPanel.AddInfo(page, "Output", isLeftColumn: false);
        panel.AddButton(page, "Local data", () => output.Text = UserPrefs.Instance!.GetString("Quests"));
        panel.AddButton(page, "Set progress to end", () => SetProgress(output, int.MaxValue, isSent: true, "DebugSetQuestToEnd"));
        panel.AddButton(page, "Set progress to end (NO SEND)", () => SetProgress(output, int.MaxValue, isSent: false, ""));
        string levels = (Played?.Objective.count ?? UsualProgress).ToString(CultureInfo.InvariantCulture);
        (TextField Field, Switch Switch) row = default;
        row = panel.AddSwitchedText(page, "Set quest progress (toggle SEND)", levels, text => SetProgress(output, Number(text, UsualProgress), row.Switch is { IsOn: true }, "DebugSetQuest"));
        panel.AddButton(page, "Complete Quest", static () =>
        {
            if (GameManager.Instance!.CurrentQuest is { } quest)
                GameClient.Instance?.CompleteQuest(quest.uniqueId, TellReward);
            else
                Log.Info("quest is null");
        });
        panel.AddButton(page, "Complete Campaign Quest", static () =>
        {
            if (QuestManager.Instance is { CurrentCampaignData: { } campaign } quests && quests.GetActiveCampaignQuest(campaign.id) is { } quest)
                GameClient.Instance?.CompleteQuestDebug(quest.uniqueId, TellReward);
            else
                Log.Info("quest is null");
        });
        panel.AddButton(page, "Complete Linear Campaign", static () =>
        {
            if (QuestManager.Instance?.CurrentCampaignData == null)
                Log.Info("currentCampaign is null, nothing to complete");
            else
                GameClient.Instance?.DebugCompleteLinearCampaign(static (error, _) => Tell(error, "Linear campaign completed!", "Failed to complete linear campaign!"));
        });
    }

    private static void SetProgress(Label output, int wanted, bool isSent, string reason)
    {
        if (Played is not { } quest || quest.CalculateIsCompleted())
        {
            output.Text = "No active non-completed quests!";
            return;
        }

        quest.Objective.SetProgress(Math.Clamp(wanted, 0, quest.Objective.count));
        if (quest is DiggerQuest dig && quest.CalculateIsCompleted())
            dig.DiggerObjective.fieldBits = long.MaxValue;
        QuestManager.Instance!.Save();
        if (isSent)
            GameClient.Instance?.PlayerStatus(false, reason);
    }

    private static void AddHistoricalCampaignsPanel(DebugPanel panel, SceneObject page)
    {
        for (int i = 1; i <= s_seasons.Length; i++)
        {
            string room = "sn" + i, name = $"Fake {s_seasons[i - 1]} {room}";
            panel.AddButton(page, name, () => Add(room, hasLeague: false));
            if (i >= FirstSeasonWithLeague)
                panel.AddButton(page, name + " + leaderboard", () => Add(room, hasLeague: true));
        }

        static void Add(string room, bool hasLeague) => GameClient.Instance?.DebugAddHistoricCampaign(
            room, hasLeague, (error, _) => Tell(error, "Historical campaign added!", "Failed to add historical campaign " + room));
    }

    private static void TellReward(GameRequestError error, srv.QuestCompleteResponse? answer) => Tell(
        error, "Reward:\n" + JsonSerializer.Serialize(answer?.giftItems, Records.HintedIndented), "Failed to complete quests! " + error);

    private static void Tell(GameRequestError error, string success, string failure)
    {
        if (error == GameRequestError.NoError)
            Log.Info(success);
        else
            Log.Error(failure);
    }

    private static int Number(string text, int otherwise) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : otherwise;
}
