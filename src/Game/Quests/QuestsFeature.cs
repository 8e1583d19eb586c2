using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>Keeps the player's quests and counts their levels.</summary>
public sealed class QuestsFeature : Feature, IHasManagers, IHasRecords, ILevelCompanion, IHasEventTools
{
    private const string KeyQuestData = "Quests";
    private const string KeyCampaignData = "Campaign";
    private const int TestMinutes = 24 * 60;

    private static readonly string[] s_testCampaigns = ["Season", "Season 2", "Hatchling's week", "Plain week"];

    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<QuestManager>(), Template.Of<Season>(), Template.Of<OffSeason>()];

    int IPlace<IHasRecords>.Number => 10;

    int IPlace<ILevelCompanion>.Number => 10;

    int IPlace<IHasEventTools>.Number => 50;

    public string EventName => "Campaign";

    /// <summary>Quests whose time is over stay until the server has heard of them: a chest may have been won shortly before.</summary>
    public void Load(PlayerRecords player)
    {
        player.Quests.Clear();
        player.Campaign = null;
        player.NextCampaign = null;
        if (UserPrefs.Instance is not { } prefs)
            return;
        string campaign = prefs.GetString(KeyCampaignData);
        try
        {
            player.Quests.AddRange(Records.ReadList<QuestBase>(prefs.GetString(KeyQuestData, "[]")!).Where(static quest => !quest.IsRewarded));
            player.SortQuests();
        }
        catch (JsonException fault)
        {
            Log.Warning("Failed to load quests! " + fault.Message);
        }

        try
        {
            if (campaign.Length > 0)
                player.Campaign = JsonSerializer.Deserialize<CampaignData>(campaign, Records.Plain);
        }
        catch (JsonException)
        {
            Log.Warning("Failed to load campaign data!");
        }

        Log.Info("QuestManager Loaded\n" + campaign);
        QuestManager.Instance?.TellOfCampaign();
    }

    public void Save(PlayerRecords player) => Store(player);

    /// <summary>Without the belongings, which take longer.</summary>
    internal static void Store(PlayerRecords player)
    {
        UserPrefs.Instance?.SetString(KeyQuestData, Records.WriteList(player.Quests));
        UserPrefs.Instance?.SetString(KeyCampaignData, JsonSerializer.Serialize(player.Campaign, Records.Plain));
    }

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.TakeOverQuests(status);

    public void Tell(PlayerRecords player, PlayerStatusResponse known)
    {
        known.campaignData = player.Campaign;
        known.quests = [.. player.Quests.OfType<CompleteLevelsQuest>().Where(static quest => !QuestManager.IsMock(quest)).Select(Describe)];
    }

    public void Follow(PlayerRecords player) => QuestManager.Instance?.UpdateFromData(player);

    public void PrepareLevel(LevelNotes notes) => GameManager.Instance?.CurrentQuest?.PrepareLevel(notes);

    public void BookWin(WonLevel win) => QuestManager.Instance?.HandleLevelCompleted(win);

    public void BookLoss(LevelNotes notes) => QuestManager.Instance?.HandleLevelFailed(notes);

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        for (int i = 0; i < s_testCampaigns.Length; i++)
        {
            int week = i;
            panel.AddButton(page, "Begin " + s_testCampaigns[i], () => GameClient.Instance?.DebugBeginCampaign(week, TestMinutes, Tell), isLeftColumn: false);
        }

        panel.AddButton(page, "End quest countdown", static () => GameClient.Instance?.DebugEndCampaignCountdown(Tell), isLeftColumn: false);

        static void Tell(GameRequestError error, PlayerStatusResponse? status) => Log.Info($"QuestsFeature :: {error}, campaign {status?.campaignData?.id}");
    }

    private static QuestData Describe(CompleteLevelsQuest quest) => new()
    {
        id = quest.uniqueId,
        typeId = (int)quest.questType,
        groupId = quest.groupId,
        state = quest.state,
        objectives =
        [
            new QuestObjectiveData
            {
                type = quest.objective.type, count = quest.objective.count, levelNames = quest.objective.levelNames,
                progress = quest.objective.progress, progressTime = quest.objective.progressTime,
                fieldBits = (quest.objective as DiggerObjective)?.fieldBits ?? 0, keyLevels = (quest.objective as DiggerObjective)?.keyLevels ?? [],
            },
        ],
    };
}
