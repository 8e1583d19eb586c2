namespace Lumet;

public sealed partial class Consents
{
    public enum Answer
    {
        NotAnswered = 0,
        Obsolete = 1,
        Yes = 2,
        No = 3,
    }

    public enum ErrorCode
    {
        NetworkError = 0,
        InvalidParameters = 1,
        OtherError = 2,
    }

    public enum Fev
    {
        AccountMarketing = 0,
        AccountReadable = 1,
        ATT = 2,
        Login3rdParty = 3,
        PushMessages = 4,
        MlExperiments = 5,
        SocialSharing = 6,
        Surveys = 7,
        TextChat = 8,
        TextInput = 9,
        PersonalizedOffers = 10,
    }

    public sealed record Consent
    {
        public string Id { get; init; } = "";
        public string Version { get; init; } = "1";
        public Answer Answer { get; init; }
        public List<Section> Sections { get; init; } = [];

        /// <summary>Set by the services.</summary>
        public Dictionary<string, string> Properties { get; init; } = [];

        /// <summary>They travel with the player's answer.</summary>
        public Dictionary<string, string> AnswerProperties { get; init; } = [];

        public List<string> Grants { get; init; } = [];

        /// <summary>Seconds since 1970-01-01 UTC.</summary>
        public long Modified { get; init; }
    }

    /// <summary>One part of a consent's text, in one language.</summary>
    public sealed record Section(string Id, string Text, string Locale, string Url);
}
