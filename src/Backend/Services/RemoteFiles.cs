using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Lumet;
using Plumora.Backend.Web;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Backend.Services;

/// <summary>
/// The files that games fetch: the configuration that this server was built with, and whatever lies in its folder "files", which
/// wins. Names are looked up in a list and never become part of a path.
/// </summary>
public sealed class RemoteFiles(ServerSettings settings)
{
    private readonly Lazy<RemoteFiles.Offer> m_offer = new(() => new Offer(settings));

    /// <summary>What the services choose for a player: all offers may run.</summary>
    public string AppConfiguration => m_offer.Value.AppConfiguration;

    /// <summary>The files of these names, or all of them.</summary>
    public List<Assets.Info> List(IReadOnlyList<string>? names) =>
        [.. m_offer.Value.Files.Values.Select(static file => file.Info).Where(info => names == null || names.Contains(info.Name))];

    public byte[]? Read(string name) => m_offer.Value.Files.GetValueOrDefault(name)?.Bytes;

    /// <summary>What a file says, as the games read it.</summary>
    public T? Read<T>(string name) => Read(name) is { } bytes ? JsonSerializer.Deserialize<T>(bytes, Records.Plain) : default;

    private sealed class Offer
    {
        private readonly ServerSettings m_settings;

        public Offer(ServerSettings settings)
        {
            m_settings = settings;
            var config = settings.BuiltIn;
            foreach (string record in config.Names.Where(record => config.Read(record) is not ("{}" or "[]")))
                Add(record + ".json", Encoding.UTF8.GetBytes(config.Read(record)));
            string own = Path.Combine(settings.Folder ?? "", "files");
            if (settings.Folder != null && Directory.Exists(own))
            {
                foreach (string path in Directory.GetFiles(own))
                    Add(Path.GetFileName(path), File.ReadAllBytes(path));
            }

            AppConfiguration = new JsonObject
            {
                ["ActiveOffers"] = new JsonObject(FindOffers(JsonNode.Parse(config.Read("offerConfig"))!).Distinct().Select(static id =>
                    KeyValuePair.Create<string, JsonNode?>(id, true))),
            }.ToJsonString();
        }

        public Dictionary<string, RemoteFile> Files { get; } = [];

        public string AppConfiguration { get; }

        private void Add(string name, byte[] bytes) => Files[name] = new RemoteFile(
            new Assets.Info(name, Assets.HashOf(bytes), "", bytes.Length, m_settings.Clock.GetUtcNow().ToUnixTimeSeconds()), bytes);

        /// <summary>Offers can hold others, which follow them step by step.</summary>
        private static IEnumerable<string> FindOffers(JsonNode? node) => node switch
        {
            JsonArray list => list.SelectMany(FindOffers),
            JsonObject record => record.SelectMany(static member =>
                member is { Key: "uniqueOfferId", Value: { } id } ? [id.GetValue<string>()] : FindOffers(member.Value)),
            _ => [],
        };
    }

    private sealed record RemoteFile(Assets.Info Info, byte[] Bytes);
}
