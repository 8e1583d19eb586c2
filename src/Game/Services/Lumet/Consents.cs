namespace Lumet;

/// <summary>What the player agreed to. The answers lie on this device.</summary>
public sealed partial class Consents(Session session) : LumetService(session)
{
    public delegate void ErrorHandler(ErrorCode code, string message);

    private static readonly Dictionary<Fev, string> s_ids = new()
    {
        [Fev.AccountMarketing] = "agecheck-account-marketing",
        [Fev.AccountReadable] = "agecheck-account-readable",
        [Fev.ATT] = "agecheck-att",
        [Fev.Login3rdParty] = "agecheck-login-3rd-party",
        [Fev.PushMessages] = "agecheck-push-messages",
        [Fev.MlExperiments] = "agecheck-ml-experiments",
        [Fev.SocialSharing] = "agecheck-social-sharing",
        [Fev.Surveys] = "agecheck-surveys",
        [Fev.TextChat] = "agecheck-text-chat",
        [Fev.TextInput] = "agecheck-text-input",
        [Fev.PersonalizedOffers] = "gdpr.personalised-offers",
    };

    /// <summary>The one made-up vendor that isn't asked about by the common rules.</summary>
    internal const string VendorNumber = "89";

    internal static IEnumerable<string> FeatureIds => s_ids.Values;

    public static bool IsFeatureEligible(Fev fev)
    {
        if (ConsentFile.Current.Known is not { } known)
            return false;
        if (!known.ContainsKey("agecheck"))
            return true;
        if (!known.TryGetValue(s_ids[fev], out var consent))
            return false;
        return consent.Answer switch
        {
            Answer.Yes => true,
            Answer.No => false,
            _ => consent.Properties.GetValueOrDefault("default-answer") == "answer-yes",
        };
    }

    public static bool ShouldPromptForAgeCheck() =>
        ConsentFile.Current.Known?.GetValueOrDefault("agecheck") is { Answer: Answer.NotAnswered };

    public static bool IsTcfConsentReady() => ConsentFile.Current.Known != null;

    public static Consent? GetTcfConsent() => ConsentFile.Current.Known?.GetValueOrDefault("tcf");

    public static bool TcfConsentApplies() => GetTcfConsent() != null;

    /// <summary>Nobody who has played on this device has agreed to anything.</summary>
    public static void ForgetAll() => ConsentFile.Current.Forget();

    public void GetConsents(string? locale, Action<List<Consent>> onSuccess, ErrorHandler onError) => Change(file =>
    {
        file.Fetch(Session.Parameters.ServerUrl, Session.GetAccountId());
        return true;
    }, onSuccess, onError);

    public void UpdateAnswer(string consentId, string consentVersion, Answer answer, Action<List<Consent>> onSuccess, ErrorHandler onError) =>
        UpdateAnswer(consentId, consentVersion, answer, null, onSuccess, onError);

    public void UpdateAnswer(
        string consentId, string consentVersion, Answer answer, IReadOnlyDictionary<string, string>? properties,
        Action<List<Consent>> onSuccess, ErrorHandler onError)
    {
        ArgumentNullException.ThrowIfNull(consentId);
        ArgumentNullException.ThrowIfNull(consentVersion);
        Change(file => file.SetAnswer(consentId, consentVersion, answer, properties), onSuccess, onError);
    }

    public void SetPlayerAge(int age, Action<List<Consent>> successCallback, ErrorHandler errorCallback) => Change(file =>
    {
        if (file.Known == null)
            file.Fetch(Session.Parameters.ServerUrl, Session.GetAccountId());
        file.SetAge(age);
        return true;
    }, successCallback, errorCallback);

    /// <summary>A change answers false when there is no such consent.</summary>
    private void Change(Func<ConsentFile, bool> change, Action<List<Consent>> onSuccess, ErrorHandler onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Task.FromResult(Made()), onSuccess, (refusal, message) =>
            onError(refusal == Refusal.Invalid ? ErrorCode.InvalidParameters : ErrorCode.OtherError, message));

        Reply<List<Consent>> Made() => change(ConsentFile.Current)
            ? new Reply<List<Consent>>([.. ConsentFile.Current.Known!.Values])
            : new Reply<List<Consent>>(Refusal.Invalid, "No such consent");
    }
}
