using System.Collections;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Zendra.Lumet.TcfConsent;
using Zendra.Lumet.TcfConsent.Internal;
using Consent = Lumet.Consents.Consent;
using Log = Plumora.Common.Log;

namespace Plumora.Game.Services;

/// <summary>What the player has to know and decide before adverts and messages begin, one thing after another.</summary>
public sealed partial class HatchServices
{
    private const string AdsConsentId = "personalised-ads-and-ua";
    private const float SecondsBetweenLooks = 0.5f;

    private bool m_isCoErasureDialogRunning;
    private bool m_isErasureDialogShown;
    private bool m_isCoTosDialogRunning;
    private bool m_isTosAccepted;
    private bool m_isAgePromptRunning;
    private bool m_isTCFConsentDismissed;

    /// <summary>As the services sent them last; none before that.</summary>
    public List<Consent>? ReceivedConsents { get; set; }

    public IConsent? TcfConsent { get; private set; }

    public bool AC_IsPushMessagesEnabled
    {
        get => IsAllowed("KEY_AGE_CHECK_PUSH_MESSAGES_ENABLED");
        set => Allow("KEY_AGE_CHECK_PUSH_MESSAGES_ENABLED", value);
    }

    /// <summary>The player's age allows it, and the server takes such accounts.</summary>
    public bool AC_IsLogin3rdPartyEnabled
    {
        get => IsAllowed("KEY_AGE_CHECK_LOGIN_3RD_PARTY_ENABLED") && Session is not { TakesNetworks: false };
        set => Allow("KEY_AGE_CHECK_LOGIN_3RD_PARTY_ENABLED", value);
    }

    public bool AC_IsPersonalizedOffersEnabled
    {
        get => IsAllowed("KEY_AGE_CHECK_PERSONALIZED_OFFERS_ENABLED");
        set => Allow("KEY_AGE_CHECK_PERSONALIZED_OFFERS_ENABLED", value);
    }

    public bool AC_IsAppleATTEnabled
    {
        get => IsAllowed("KEY_AGE_CHECK_APPLE_ATT_ENABLED");
        set => Allow("KEY_AGE_CHECK_APPLE_ATT_ENABLED", value);
    }

    public void TryShowErasureDialog()
    {
        if (!m_isCoErasureDialogRunning && Session != null && !m_isErasureDialogShown)
            StartRoutine(CoErasureDialog());
    }

    public void TryShowTosDialog()
    {
        if (!m_isCoTosDialogRunning && Session != null && !m_isTosAccepted)
            StartRoutine(CoTosDialog());
    }

    public void SetFinishAgePrompt() => m_isAgePromptRunning = false;

    /// <summary>Takes over what the services allow at the player's age.</summary>
    public void ApplyFEVs()
    {
        AC_IsPushMessagesEnabled = Lumet.Consents.IsFeatureEligible(Lumet.Consents.Fev.PushMessages);
        AC_IsLogin3rdPartyEnabled = Lumet.Consents.IsFeatureEligible(Lumet.Consents.Fev.Login3rdParty);
        AC_IsPersonalizedOffersEnabled = Lumet.Consents.IsFeatureEligible(Lumet.Consents.Fev.PersonalizedOffers);
        AC_IsAppleATTEnabled = Lumet.Consents.IsFeatureEligible(Lumet.Consents.Fev.ATT);
        EventManager.SendSimpleEvent(Events.AgeCheckConsentReceived);
    }

    private static bool IsAllowed(string key) =>
        !string.Equals(UserPrefs.Instance?.GetString(key, "true"), "false", StringComparison.OrdinalIgnoreCase);

    private static void Allow(string key, bool isAllowed) => UserPrefs.Instance?.SetString(key, isAllowed.ToString());

    private IEnumerator AskForConsents()
    {
        // Whoever is looking at it needn't be told again as soon as they have stopped it.
        if (!m_isErasureDialogShown)
            yield return Step(CoErasureDialog());
        yield return Step(CoTosDialog());
        yield return Step(IE_AgePrompt());
        yield return Step(IE_ShowIDFA());
        yield return Step(Lumet.Consents.TcfConsentApplies() ? WaitForTcf() : IE_ProcessAdsUAConsent());
        yield return Step(StartAdsAndPush());
    }

    private IEnumerator StartAdsAndPush()
    {
        InitializeAds();
        InitPushServices();
        yield break;
    }

    private IEnumerator CoErasureDialog()
    {
        m_isCoErasureDialogRunning = true;
        try
        {
            Log.Info("HatchServices :: erasure dialog started");
            var dialog = new ErasureDialog(Session!, Localizer.Instance?.CurrentLocale);
            dialog.Initialize(() =>
            {
                // Restored and in front again, the game has asked twice.
                if (m_isErasureDialogShown)
                    return;
                Log.Info("HatchServices :: ErasureDialog :: Show");
                m_isErasureDialogShown = true;
                dialog.Show(() =>
                {
                    Log.Info("HatchServices :: ErasureDialog :: Dismissed");
                    m_isErasureDialogShown = false;
                });
            }, (code, message) =>
            {
                Log.Info($"HatchServices :: erasureDialog :: errorCode {code} message {message}");
                if (code == ErasureDialog.ErrorCode.AlreadyErasedError)
                    StartRoutine(BeginAnew());
            });
            while (m_isErasureDialogShown)
                yield return null;
            Log.Info("HatchServices :: erasure dialog finished");
        }
        finally
        {
            m_isCoErasureDialogRunning = false;
        }
    }

    private IEnumerator CoTosDialog()
    {
        m_isCoTosDialogRunning = true;
        try
        {
            Log.Info("HatchServices :: tos dialog started");
            bool hasError = false;
            var session = Session!;
            var dialog = new TosDialog(session, "");
            dialog.Initialize(state =>
            {
                Log.Info("HatchServices :: InitSuccessCallback :: s " + state);
                m_isTosAccepted = state == TosDialog.TosState.TosStateAccepted;
                if (!m_isTosAccepted)
                    ShowTosDialog(dialog);
            }, (code, message) =>
            {
                hasError = true;
                Log.Info($"HatchSercies :: errorCode {code} {message}");
            });
            while (!m_isTosAccepted && !hasError && !session.IsDisposed)
                yield return null;
            Log.Info("HatchServices :: tos dialog finished");
        }
        finally
        {
            m_isCoTosDialogRunning = false;
        }
    }

    /// <summary>Comes back until the terms are accepted.</summary>
    private void ShowTosDialog(TosDialog dialog)
    {
        Log.Info("HatchServices :: ShowTosDialog");
        dialog.Show(state =>
        {
            Log.Info("HatchServices :: DialogDismissedCallback :: s " + state);
            if (state == TosDialog.TosState.TosStateAccepted)
                m_isTosAccepted = true;
            else
                ShowTosDialog(dialog);
        });
    }

    private IEnumerator IE_AgePrompt()
    {
        Log.Info("HatchServices :: Age Prompt START!");
        m_isAgePromptRunning = true;
        bool isAsking = false;
        Consents!.GetConsents(null, consents =>
        {
            ReceivedConsents = consents;
            bool isDue = Lumet.Consents.ShouldPromptForAgeCheck();
            Log.Info("HatchServices :: Age Prompt GetConsents SUCCESS! ShouldPromptForAgeCheck: " + isDue);
            if (isDue)
            {
                Log.Info("Got consents, Show age prompt!");
                isAsking = true;
                return;
            }

            ApplyFEVs();
            m_isAgePromptRunning = false;
        }, (code, message) =>
        {
            Log.Error($"Error when requesting consents: Code {code}: {message}!");
            m_isAgePromptRunning = false;
        });
        while (m_isAgePromptRunning && !isAsking)
            yield return Wait.Seconds(SecondsBetweenLooks);
        if (isAsking)
            yield return Question.AskBetweenLevels<PopupAgeInput>(static popup => popup.Open(), () => !m_isAgePromptRunning);
        m_isAgePromptRunning = false;
        Log.Info("HatchServices :: Age Prompt END!");
    }

    /// <summary>Devices that let players refuse to be tracked ask here; a desktop has no such question.</summary>
    private static IEnumerator IE_ShowIDFA()
    {
        Log.Info("HatchServices :: ATT START!");
        yield return null;
        Log.Info("HatchServices :: ATT END!");
    }

    private IEnumerator WaitForTcf()
    {
        var task = new FrameContext().Within(AS_ProcessTCF);
        while (!task.IsCompleted)
            yield return null;
        if (task.Exception is { InnerException: { } fault })
            Log.Error("HatchServices :: TCF Error: " + fault.Message);
    }

    private async Task AS_ProcessTCF()
    {
        Log.Info("HatchServices :: TCF START!");
        m_isTCFConsentDismissed = false;
        while (m_isFetchingAppConfig)
            await Task.Yield();
        if (!AppConfigData.TCF_IsEnabled)
        {
            Log.Info("HatchServices :: TCF is disabled by key TCF_IsEnabled=false from Lumet rule app config!");
            return;
        }

        TcfConsent?.Dispose();
        var consent = TcfConsent = ConsentFactory.Create(Session!);
        consent.DialogDismissed += (_, _) => m_isTCFConsentDismissed = true;
        bool mustWait = false;
        var start = await consent.InitializeAsync(null, CancellationToken.None);
        if (!start)
        {
            Log.Error($"HatchServices :: TCF Init Error - Code: {start.ErrorCode} - Message: {start.ErrorMessage}");
        }
        else if (consent.IsDialogRequired())
        {
            var dialog = await consent.ShowDialogAsync(false, CancellationToken.None);
            mustWait = dialog;
            if (!dialog)
                Log.Error($"HatchServices :: TCF Dialog Error - Code: {dialog.ErrorCode} - Message: {dialog.ErrorMessage}");
        }
        else
        {
            Log.Info("HatchServices :: TCF Dialog is not required!");
        }

        while (mustWait && !m_isTCFConsentDismissed)
            await Task.Yield();
        Log.Info("HatchServices :: TCF END!");
    }

    private IEnumerator IE_ProcessAdsUAConsent()
    {
        Log.Info("HatchServices :: Ads-UA START!");
        if (ReceivedConsents?.Find(static consent => consent.Id == AdsConsentId) is { Answer: Lumet.Consents.Answer.NotAnswered } asked)
        {
            bool wasOpen = false;
            yield return Question.AskBetweenLevels<PopupZendraAdsConsent>(popup =>
            {
                popup.SetConsentData(asked);
                popup.Open();
                wasOpen = true;
            }, () => wasOpen);
            while (PopupManager.Instance is { } popups && popups.IsPopupOpenOrOpening<PopupZendraAdsConsent>())
                yield return null;
        }

        Log.Info("HatchServices :: Ads-UA END!");
    }
}
