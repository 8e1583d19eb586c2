using System.Text.Json;
using System.Text.Json.Nodes;
using Plumora.Engine;

namespace Lumet;

/// <summary>
/// What each player of this device has answered. Known are the consents of whoever was the last to ask for theirs, and none before that.
/// </summary>
internal sealed class ConsentFile
{
    private const string FileName = "consents.json", AgeCheckId = "agecheck", TcfId = "tcf";
    private const int GrownUp = 13;

    private Answers m_answers = Read();
    private Dictionary<string, Consents.Consent>? m_consents;

    public ConsentFile() => TurnTo(m_answers.LastPlayer);

    public static ConsentFile Current => World.Current.Slot<ConsentFile>();

    public IReadOnlyDictionary<string, Consents.Consent>? Known => m_consents;

    /// <summary>Whatever the player wasn't asked yet comes to their list; what no longer applies leaves it.</summary>
    public void Fetch(string serverUrl, string playerId)
    {
        if (playerId != m_answers.LastPlayer)
            TurnTo(playerId);
        var offered = Offered().ToDictionary(static consent => consent.Id);
        foreach (var (id, answered) in m_consents ?? [])
        {
            if (offered.TryGetValue(id, out var consent) && consent.Version == answered.Version)
                offered[id] = answered with { Sections = consent.Sections, Properties = consent.Properties };
        }

        // The pages that a text leads to are served by whoever serves the player.
        foreach (var consent in offered.Values)
        {
            for (int i = 0; i < consent.Sections.Count; i++)
            {
                if (consent.Sections[i].Url.StartsWith('/'))
                    consent.Sections[i] = consent.Sections[i] with { Url = serverUrl + consent.Sections[i].Url };
            }
        }

        m_consents = offered;
        Keep();
    }

    /// <summary>Answers whether there is such a consent.</summary>
    public bool SetAnswer(string id, string version, Consents.Answer answer, IReadOnlyDictionary<string, string>? properties)
    {
        if (m_consents == null || !m_consents.TryGetValue(id, out var consent) || consent.Version != version)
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

    /// <summary>Children don't log in with others, get no messages and no offers made for them.</summary>
    public void SetAge(int age)
    {
        if (m_consents == null)
            return;
        var answer = age < GrownUp ? Consents.Answer.No : Consents.Answer.Yes;
        foreach (string id in Consents.FeatureIds.Where(m_consents.ContainsKey))
            m_consents[id] = m_consents[id] with { Answer = answer };
        if (m_consents.TryGetValue(AgeCheckId, out var asked))
            m_consents[AgeCheckId] = asked with { Answer = Consents.Answer.Yes };
        Keep();
    }

    /// <summary>Nobody who has played here has agreed to anything.</summary>
    public void Forget()
    {
        m_answers = new Answers("", []);
        m_consents = null;
        ServicesFile.Write(FileName, m_answers);
    }

    private static Answers Read()
    {
        var stored = ServicesFile.Read<JsonNode>(FileName);
        try
        {
            // Older games kept one list for the whole device. It belongs to whoever plays next.
            if (stored is JsonArray list)
                return new Answers("", new() { [""] = list.Deserialize<List<Consents.Consent>>(ServicesFile.Form)! });
            if (stored.Deserialize<Answers>(ServicesFile.Form) is { LastPlayer: not null, ByPlayer: not null } answers)
                return answers;
        }
        catch (JsonException fault)
        {
            Log.Error($"ConsentFile :: {FileName} can't be read: {fault.Message}");
        }

        return new Answers("", []);
    }

    private void TurnTo(string playerId)
    {
        if (m_answers.ByPlayer.Remove("", out var nobodys))
            m_answers.ByPlayer.TryAdd(playerId, nobodys);
        m_answers = m_answers with { LastPlayer = playerId };
        m_consents = m_answers.ByPlayer.GetValueOrDefault(playerId)?.ToDictionary(static consent => consent.Id);
    }

    private static IEnumerable<Consents.Consent> Offered()
    {
        if (World.Current.Content.ReadText("settings/consents.json") is { } text)
        {
            foreach (var consent in JsonSerializer.Deserialize<List<Consents.Consent>>(text, ServicesFile.Form) ?? [])
                yield return consent;
        }

        if (ServicesSwitches.Current.HasAgeCheck)
        {
            foreach (string id in Consents.FeatureIds.Prepend(AgeCheckId))
                yield return new Consents.Consent { Id = id };
        }

        if (ServicesSwitches.Current.HasTcf)
        {
            yield return new Consents.Consent { Id = TcfId };
            yield return new Consents.Consent { Id = "vendor-plover", Properties = { ["google-vendor-id"] = Consents.VendorNumber } };
        }
    }

    private void Keep()
    {
        m_answers.ByPlayer[m_answers.LastPlayer] = [.. m_consents!.Values];
        ServicesFile.Write(FileName, m_answers);
    }

    private sealed record Answers(string LastPlayer, Dictionary<string, List<Consents.Consent>> ByPlayer);
}
