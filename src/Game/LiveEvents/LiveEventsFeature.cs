using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class LiveEventsFeature : Feature, IHasManagers, IHasRecords, IHasDebugPages
{
    private const int DebugPageNumber = 31;
    private const string KeyMiniEventData = "MiniEventData";

    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<MiniEventManager>()];

    public IEnumerable<DebugPage> DebugPages => [new DebugPage(DebugPageNumber, "Events", static (panel, page) => new EventsPage(panel, page).Build())];

    int IPlace<IHasRecords>.Number => 20;

    /// <summary>Until the server's first answer the last known events go on.</summary>
    public void Load(PlayerRecords player)
    {
        player.Events.Clear();
        string stored = UserPrefs.Instance?.GetString(KeyMiniEventData) ?? "";
        if (stored.Length > 0)
        {
            try
            {
                player.Events.Schedule = JsonSerializer.Deserialize<List<MiniEventInfo>>(stored, Records.Plain) ?? [];
            }
            catch (JsonException)
            {
                Log.Warning("Failed to load mini events info!");
            }
        }

        Log.Info("MiniEventManager Loaded\n" + stored);
        player.Events.Restore();
    }

    public void Save(PlayerRecords player) =>
        UserPrefs.Instance?.SetString(KeyMiniEventData, JsonSerializer.Serialize(player.Events.Schedule, Records.Plain));

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.Events.TakeOver(status.events);

    public void Tell(PlayerRecords player, PlayerStatusResponse known) => known.events = player.Events.Schedule;

    public void Follow(PlayerRecords player) => player.Events.Restore();
}
