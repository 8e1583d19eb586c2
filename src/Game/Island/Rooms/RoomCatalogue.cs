using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>The rooms that are built, as content/rooms/rooms.json lists them.</summary>
public static class RoomCatalogue
{
    private const string DefaultUi = "Ingame/IngameUI_Default";

    /// <summary>The fourth shore, the night of the lanterns, lies beside no room.</summary>
    private const int FirstRoomAfterLanterns = 3;

    /// <summary>Asked also before there is a world, to tell which scenes can be opened.</summary>
    public static IReadOnlyList<string> Ids { get; } = [.. ReadEntries(ContentFiles.Default).Select(static entry => entry.Id)];

    /// <summary>One for each room of the configuration, in its order.</summary>
    public static RoomData[] Make(Func<int, string> findShore)
    {
        var entries = ReadEntries(World.Current.Content).ToDictionary(static entry => entry.Id);
        return
        [
            .. (GameConfig.RoomConfigs ?? []).Select((room, index) =>
            {
                string id = room.roomId ?? "";
                return new RoomData(id)
                {
                    sceneName = id,
                    m_title = "TID_AREA_NAME_" + (RoomData.IsSeasonalRoomId(id) ? id.ToUpperInvariant() : id.Replace("ch", "")),
                    m_ingameUIName = DefaultUi,
                    m_ingameDecoName = findShore(ShoreOf(index)),
                    m_cardBackground = "rooms/card_" + id,
                    m_invitationGraphic = "rooms/letter_" + id,
                    m_areaColor = entries.TryGetValue(id, out var entry) ? Color.FromHex(entry.Color) : Color.White,
                };
            }),
        ];
    }

    /// <summary>Rooms that testers have not shipped with their program.</summary>
    public static IReadOnlyList<string> Later => BuildConfig.IsCheatsEnabled ? LaunchOptions.GetAll("--later") : [];

    /// <summary>The picture of a decoration that is given; none for one that no room has.</summary>
    public static Sprite? PictureOfGift(string? giftId) => Pictures.Get(World.Current.Slot<Gifts>().Pictures.GetValueOrDefault(giftId ?? ""));

    public static IEnumerable<string> ReadIds(ContentFiles content) => ReadEntries(content).Select(static entry => entry.Id);

    /// <summary>Beside which shore a room lies.</summary>
    public static int ShoreOf(int room) => room < FirstRoomAfterLanterns ? room : room + 1;

    private static Entry[] ReadEntries(ContentFiles content) =>
        JsonSerializer.Deserialize<Entry[]>(content.ReadText("rooms/rooms.json") ?? "[]", ContentFiles.Authored) ?? [];

    private sealed class Gifts
    {
        public readonly Dictionary<string, string> Pictures = ReadIds(World.Current.Content).SelectMany(static id => RoomPlan.Read(id).Decorations)
            .Where(static decoration => decoration is { Kind: Decoration.DecorationType.Giftable, Art: not null })
            .GroupBy(static decoration => decoration.Gift, static decoration => "rooms/" + decoration.Art)
            .ToDictionary(static gift => gift.Key, static gift => gift.First());
    }

    private sealed class Entry
    {
        public string Id { get; set; } = "";

        /// <summary>Of its bar, its page in the album and the wall behind its outfits.</summary>
        public string Color { get; set; } = "FFFFFF";
    }
}
