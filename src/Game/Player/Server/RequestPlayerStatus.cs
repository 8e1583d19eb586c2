using System.Text.Json.Serialization;
using Plumora.Game.Quests;
using srv;

namespace Plumora.Game.Player;

/// <summary>Tells the server what was done here, and asks for the whole player as they are there.</summary>
public sealed partial class RequestPlayerStatus(bool checkWallet, string debugInfo)
    : PayloadRequest<PlayerStatusResponse>(checkWallet ? ServiceUrlToCheckWallet : ServiceUrl, debugInfo)
{
    public const string ServiceUrl = "/inventory/apply";
    public const string ServiceUrlToCheckWallet = "/wallet/sync";

    /// <summary>Takes what the player has done and reached at this moment.</summary>
    public static void PrepareRequestData(RequestData data, ISet<string> operationIds, string debugInfo)
    {
        var inventory = Inventory.Instance!;
        var progress = GameProgress.Instance!;
        data.inventoryHistory = [.. inventory.OpHistory, .. inventory.OpUpdateHistory];
        foreach (var operation in data.inventoryHistory)
            operationIds.Add(operation.opId);
        data.lastLevelIndex = progress.GetLastLevelIndex();
        data.islandTutorialProgress = progress.GetIslandTutorialProgress();
        data.unlimitedLivesEnd = progress.GetUnlimitedLivesEnd();
        data.unlimitedItems = progress.GetUnlimitedBoosterEnds();
        data.utcOffset = GameClient.LocalTimeZoneOffset;
        data.levelAttemptsInc = progress.GetLastLevelAttemptsLocal();
        data.levelAttemptsSynced = progress.GetLastLevelAttempts() - data.levelAttemptsInc;
        data.snLevelIndex = progress.GetSafetyNetLevelIndex();
        data.questProgress = QuestManager.Instance?.GetQuestsProgress() ?? [];
        data.debugInfo = debugInfo;
        data.userId = UserPrefs.CurrentUserId;
        data.statusNumber = progress.GetStatusNumber();
        data.payloadNumber = progress.CountPayload();
    }

    /// <summary>What most requests carry. A subclass adds what its call needs to know.</summary>
    public class RequestData
    {
        [JsonConverter(typeof(OperationListConverter))]
        public List<Inventory.OperationBase> inventoryHistory = [];

        public int lastLevelIndex;
        public int snLevelIndex = -1;
        public long islandTutorialProgress;
        public long unlimitedLivesEnd;
        public string paymentProvider = "Simulator";
        public int utcOffset;
        public int levelAttemptsInc;
        public List<QuestProgress> questProgress = [];
        public int questManagerVersion = 1;
        public string debugInfo = "";

        /// <summary>Whose log this is.</summary>
        public string userId = "";

        /// <summary>The last status that was taken over here.</summary>
        public long statusNumber;

        /// <summary>Tells payloads apart that name the same status, the later one by the larger number.</summary>
        public long payloadNumber;

        /// <summary>What the counted attempts add to.</summary>
        public int levelAttemptsSynced;

        /// <summary>Until when the boosters last that were given for a while.</summary>
        public List<UnlimitedItemResponse> unlimitedItems = [];
    }

    public sealed class QuestProgress
    {
        public string questId = "";
        public List<QuestObjectiveProgress> progress = [];
    }

    public sealed class QuestObjectiveProgress
    {
        public QuestObjectiveType type;
        public int progress;
        public long progressTime;
    }
}
