using System.Text.Json;
using global::Lumet;
using Plumora.Game.Services;

namespace Zendra.Lumet.TcfConsent.Internal;

/// <summary>
/// Keeps the player's choice about advertisers at the services too, so that another device knows it, and tells them of the
/// vendors that the choice covers.
/// </summary>
internal sealed class ConsentsHelper(Session session) : IDisposable
{
    private const string Alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

    private readonly Consents m_consents = new(session);
    private bool m_isDisposed;
    private bool m_isInitialized;

    public static bool IsChild => Consents.GetTcfConsent() is not { Answer: not Consents.Answer.No };

    public static bool IsDialogDisabled => IsSet("prompt-disabled");

    public static bool IsDialogForced => IsSet("prompt-forced");

    public static bool IsTcfDialogRequired => Consents.GetTcfConsent() is { Answer: Consents.Answer.NotAnswered } || IsDialogForced;

    public static void RecordDialogAnalytics(bool isOptionsDialog, bool isShowing, bool isSuccess, Status status)
    {
        if (!isShowing)
        {
            Analytics.LogStatic("sdk_tcf_consent_closed", [new("is_options_dialog", isOptionsDialog)]);
            return;
        }

        var consent = Consents.GetTcfConsent();
        Analytics.LogStatic("sdk_tcf_check_show_consent",
        [
            new("consent_answer", consent?.Answer.ToString().ToLowerInvariant() ?? "unknown"),
            new("popup_version", consent?.Version ?? ""),
            new("cmp_status", status.ToString().ToLowerInvariant()),
            new("consent_shown", isSuccess),
            new("prompt_disabled", IsDialogDisabled),
            new("prompt_forced", IsDialogForced),
            new("is_options_dialog", isOptionsDialog),
        ]);
    }

    /// <summary>When a consent text was made: its second to seventh sign count tenths of a second since 1970.</summary>
    public static DateTime DecodeBase64Time(string text)
    {
        long tenths = 0;
        if (text.Length > 6)
        {
            foreach (char sign in text.AsSpan(1, 6))
                tenths = tenths * 64 + Math.Max(0, Alphabet.IndexOf(sign));
        }

        return DateTime.UnixEpoch.AddMilliseconds(tenths * 100);
    }

    public async Task InitializeAsync(CancellationToken token)
    {
        if (m_isDisposed || m_isInitialized || Consents.IsTcfConsentReady())
        {
            m_isInitialized = true;
            return;
        }

        Log.Info("Initializing Lumet consents helper.");
        var (consents, message) = await Fetch(token);
        if (consents != null)
        {
            Log.Info("Successfully initialized Lumet consents helper.");
            m_isInitialized = true;
        }
        else
        {
            Log.Error("Failed to initialize Lumet consents helper: " + message);
        }
    }

    /// <summary>The younger of the two copies goes over the older one.</summary>
    public async Task SyncTcfDataAsync(CancellationToken token)
    {
        if (m_isDisposed || !m_isInitialized || !Consents.IsTcfConsentReady())
        {
            Log.Error("Failed to synchronize TCF consents data with Lumet consents data because class has already been disposed.");
            m_isInitialized = false;
            return;
        }

        Log.Info("Synchronizing TCF consents data with Lumet consents data.");
        if (Consents.GetTcfConsent() is not { } consent || token.IsCancellationRequested)
            return;
        string backup = consent.AnswerProperties.GetValueOrDefault("tcstring", "");
        string device = TcfDevice.Current.GetTcfString();
        DateTime backupTime = DecodeBase64Time(backup), deviceTime = DecodeBase64Time(device);
        if (backupTime > deviceTime)
        {
            if (consent.AnswerProperties.GetValueOrDefault("tcdata", "") is { Length: > 0 } data)
            {
                Log.Info("Synchronizing TCF consents data and restoring backup from Lumet consents data.");
                TcfDevice.Current.ImportBackup(data);
            }
        }
        else if (backupTime != deviceTime || backup != device)
        {
            Log.Info("Synchronizing TCF consents data and uploading backup to Lumet backend.");
            await UploadBackup(token);
            await SyncNonTcfConsents(token);
        }
    }

    public void Dispose()
    {
        if (m_isDisposed)
            return;
        m_isDisposed = true;
        m_consents.Dispose();
    }

    private static bool IsSet(string property) =>
        bool.TryParse(Consents.GetTcfConsent()?.AnswerProperties.GetValueOrDefault(property), out bool isSet) && isSet;

    private async Task UploadBackup(CancellationToken token)
    {
        if (Consents.GetTcfConsent() is not { } consent)
        {
            Log.Error("Failed to upload TCF consents backup to Lumet backend because no TCF consent was found in Lumet consents.");
            return;
        }

        Log.Info("Uploading TCF consents backup to Lumet backend.");
        var properties = new Dictionary<string, string>();
        Add("tcdata", TcfDevice.Current.ExportBackup());
        Add("tcstring", TcfDevice.Current.GetTcfString());
        if (token.IsCancellationRequested)
            return;
        if (await Send(consent, Consents.Answer.Yes, properties, token) is { } message)
            Log.Error("Failed to upload TCF consents backup to Lumet backend: " + message);
        else
            Log.Info("Successfully uploaded TCF consents backup to Lumet backend.");

        void Add(string name, string value)
        {
            if (value.Length > 0)
                properties[name] = value;
        }
    }

    private async Task SyncNonTcfConsents(CancellationToken token)
    {
        Log.Info("Synchronizing non-TCF-compliant vendors with Lumet backend.");
        var additional = JsonSerializer.Deserialize<HashSet<int>>(TcfDevice.Current.GetAdditionalConsentsData()) ?? [];
        if (token.IsCancellationRequested)
            return;
        var (consents, message) = await Fetch(token);
        if (consents == null)
        {
            Log.Error("Failed to synchronize non-TCF-compliant vendors with Lumet backend: " + message);
            return;
        }

        foreach (var consent in consents)
        {
            if (consent.Id.StartsWith("vendor-", StringComparison.Ordinal)
                && int.TryParse(consent.Properties.GetValueOrDefault("google-vendor-id"), out int vendor))
            {
                await SyncNonTcfConsent(consent, additional.Contains(vendor), token);
            }
        }

        Log.Info("Finished synchronizing non-TCF-compliant vendors with Lumet backend.");
    }

    private async Task SyncNonTcfConsent(Consents.Consent consent, bool status, CancellationToken token)
    {
        if (status == (consent.Answer == Consents.Answer.Yes))
        {
            Log.Warning($"Skipping synchronization of non-TCF-compliant vendor consent with Lumet backend for vendor: {consent.Id}: "
                + "current consent status matches new consent status.");
            return;
        }

        const string With = "non-TCF-compliant vendor consent with Lumet backend for vendor: ";
        Log.Info("Synchronizing " + With + consent.Id);
        if (await Send(consent, status ? Consents.Answer.Yes : Consents.Answer.No, null, token) is { } message)
            Log.Error($"Failed to synchronize {With}{consent.Id}: {message}");
        else
            Log.Info("Successfully synchronized " + With + consent.Id);
    }

    private async Task<(List<Consents.Consent>? Consents, string Message)> Fetch(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var pending = new TaskCompletionSource<(List<Consents.Consent>?, string)>();
        using var cancelled = token.Register(() => pending.TrySetCanceled(token));
        m_consents.GetConsents(null, consents => pending.TrySetResult((consents, "")), (_, message) => pending.TrySetResult((null, message)));
        return await pending.Task;
    }

    /// <summary>Answers what went wrong, or none.</summary>
    private async Task<string?> Send(
        Consents.Consent consent, Consents.Answer answer, Dictionary<string, string>? properties, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        var pending = new TaskCompletionSource<string?>();
        using var cancelled = token.Register(() => pending.TrySetCanceled(token));
        m_consents.UpdateAnswer(consent.Id, consent.Version, answer, properties, _ => pending.TrySetResult(null), (_, message) => pending.TrySetResult(message));
        return await pending.Task;
    }
}
