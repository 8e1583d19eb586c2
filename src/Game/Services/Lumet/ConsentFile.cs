using System.Text.Json;
using System.Text.Json.Serialization;
using Plumora.Board;
using Plumora.Engine;

namespace Lumet;

/// <summary>The consents of this device with the player's answers. None are known before they were fetched once.</summary>
internal sealed class ConsentFile
{
    private const string AgeCheckId = "agecheck", TcfId = "tcf";
    private const int GrownUp = 13;

    private static readonly JsonSerializerOptions s_form = new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    private readonly SortedDictionary<string, Consents.Consent> m_consents = new(StringComparer.Ordinal);
    private bool m_isFetched;

    public ConsentFile()
    {
        if (!Files.Exists(StoredPath))
            return;
        try
        {
            Add(Files.Read(StoredPath));
            m_isFetched = true;
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error("ConsentFile :: the stored consents can't be read, the player is asked again: " + fault.Message);
        }
    }

    public static ConsentFile Current => World.Current.Slot<ConsentFile>();

    public IReadOnlyDictionary<string, Consents.Consent>? Known => m_isFetched ? m_consents : null;

    private static IDataFiles Files => World.Current.Data;

    private static string StoredPath => Files.Root + "/services/consents.json";

    /// <summary>Whatever this device wasn't asked yet comes to its list; what no longer applies leaves it.</summary>
    public void Fetch()
    {
        var answered = m_consents.Values.ToList();
        m_consents.Clear();
        Add(World.Current.Content.ReadBytes("settings/consents.json") ?? "[]"u8.ToArray());
        var switches = ServicesSwitches.Current;
        if (switches.HasAgeCheck)
        {
            foreach (string id in Consents.FeatureIds.Prepend(AgeCheckId))
                m_consents[id] = new Consents.Consent { Id = id };
        }

        if (switches.HasTcf)
            m_consents[TcfId] = new Consents.Consent { Id = TcfId };
        foreach (var consent in answered)
        {
            if (m_consents.TryGetValue(consent.Id, out var offered))
                m_consents[consent.Id] = consent with { Sections = offered.Sections, Properties = offered.Properties };
        }

        Keep();
    }

    /// <summary>Answers whether there is such a consent.</summary>
    public bool SetAnswer(string id, string version, Consents.Answer answer, IReadOnlyDictionary<string, string>? properties)
    {
        if (!m_isFetched)
            Fetch();
        if (!m_consents.TryGetValue(id, out var consent) || consent.Version != version)
            return false;
        m_consents[id] = consent with
        {
            Answer = answer,
            AnswerProperties = properties == null ? consent.AnswerProperties : new Dictionary<string, string>(properties),
            Modified = World.Current.Time.Provider.GetUtcNow().ToUnixTimeSeconds(),
        };
        Keep();
        return true;
    }

    public void SetAge(int age)
    {
        if (!m_isFetched)
            Fetch();
        foreach (string id in Consents.FeatureIds.Where(m_consents.ContainsKey).ToList())
            m_consents[id] = m_consents[id] with { Answer = age < GrownUp ? Consents.Answer.No : Consents.Answer.Yes };
        if (m_consents.TryGetValue(AgeCheckId, out var asked))
            m_consents[AgeCheckId] = asked with { Answer = Consents.Answer.Yes };
        Keep();
    }

    private void Add(byte[] stored)
    {
        foreach (var consent in JsonSerializer.Deserialize<List<Consents.Consent>>(stored, s_form) ?? [])
            m_consents[consent.Id] = consent;
    }

    private void Keep()
    {
        m_isFetched = true;
        Files.Replace(StoredPath, JsonSerializer.SerializeToUtf8Bytes(m_consents.Values, s_form));
    }
}
