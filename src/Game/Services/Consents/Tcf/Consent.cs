using Plumora.Game.Services;

namespace Zendra.Lumet.TcfConsent.Internal;

internal sealed class Consent(global::Lumet.Session session) : IConsent
{
    private readonly CancellationTokenSource m_end = new();
    private readonly ConsentsHelper m_helper = new(session);
    private readonly FrameContext m_context = new();
    private bool m_isDisposed;
    private bool m_isInitialized;
    private bool m_isDialogShowing;
    private Status m_lastStatus;
    private Settings m_settings = new();

    public event ConsentDialogEventHandler? DialogShowing;

    public event ConsentDialogEventHandler? DialogDismissed;

    private static TcfDevice Device => TcfDevice.Current;

    public Task<Result> InitializeAsync(Settings? settings, CancellationToken cancellationToken) =>
        m_context.Within(() => Initialize(settings, cancellationToken));

    public Task<Result> ShowDialogAsync(bool isOptionsDialog, CancellationToken cancellationToken) =>
        m_context.Within(() => ShowDialog(isOptionsDialog, cancellationToken));

    public bool IsDialogRequired()
    {
        if (!m_isInitialized)
        {
            Log.Error("Attempting to check if TCF consent dialog is required before TCF consent is initialized. "
                + "This operation is not supported and might return wrong or invalid information.");
        }

        var status = Listener.ToStatus(Device.GetStatus());
        if (ConsentsHelper.IsDialogDisabled || status == Status.NotRequired)
            return false;
        return m_settings is DebugSettings || status == Status.Required || ConsentsHelper.IsTcfDialogRequired;
    }

    public bool IsOptionsDialogRequired()
    {
        if (!m_isInitialized)
        {
            Log.Error("Attempting to check if TCF options consent dialog is required before TCF consent is initialized. "
                + "This operation is not supported and might return wrong or invalid information.");
        }

        return Device.IsOptionsDialogRequired();
    }

    public void Dispose()
    {
        if (m_isDisposed)
            return;
        m_isDisposed = true;
        m_end.Cancel();
        m_end.Dispose();
        m_helper.Dispose();
    }

    private async Task<Result> Initialize(Settings? settings, CancellationToken cancellationToken)
    {
        if (m_isDisposed)
        {
            Log.Error("Failed to initialize TCF consent because class has already been disposed.");
            return new Result(false, ErrorCode.AlreadyDisposed, "Object has been disposed.");
        }

        if (settings == null)
        {
            Log.Info("No settings provided to initialize TCF consent. Default settings will be used.");
            settings = new Settings();
        }

        Log.Info($"Initializing TCF consent with settings: {settings}.");
        m_isInitialized = false;
        m_settings = settings;
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(m_end.Token, cancellationToken);
        var token = linked.Token;
        await m_helper.InitializeAsync(token);
        bool isChild = ConsentsHelper.IsChild;
        if (settings is DebugSettings debug)
        {
            isChild = debug.IsChild;
            Device.SetDebugSettings(isChild, debug.IsConsentLocation, debug.ClearData);
            if (debug.EnableBackups)
                await m_helper.SyncTcfDataAsync(token);
        }
        else
        {
            Device.ClearDebugSettings();
            await m_helper.SyncTcfDataAsync(token);
        }

        token.ThrowIfCancellationRequested();
        var pending = new TaskCompletionSource<Result>();
        using var cancelled = token.Register(() => pending.TrySetCanceled(token));
        Device.Initialize(isChild, new Listener
        {
            Success = status =>
            {
                if (token.IsCancellationRequested)
                    return;
                Log.Info("Successfully initialized TCF consent.");
                m_isInitialized = true;
                Complete(pending, new Result(true), status);
            },
            Error = (status, error, message) =>
            {
                if (token.IsCancellationRequested)
                    return;
                Log.Error($"Failed to initialize TCF consent: {error}: {message}.");
                m_isInitialized = false;
                Complete(pending, new Result(false, error, message), status);
            },
        });
        return await pending.Task;
    }

    private async Task<Result> ShowDialog(bool isOptionsDialog, CancellationToken cancellationToken)
    {
        if (m_isDisposed)
        {
            Log.Error("Failed to show TCF consent dialog because class has already been disposed.");
            return new Result(false, ErrorCode.AlreadyDisposed, "Object has been disposed.");
        }

        if (!m_isInitialized)
        {
            Log.Error("Failed to show TCF consent dialog because TCF consent has not been initialized.");
            return new Result(false, ErrorCode.NotInitialized, "Consent has not been initialized.");
        }

        if (m_isDialogShowing)
        {
            Log.Error("Failed to show TCF consent dialog because a dialog is already showing.");
            return new Result(false, ErrorCode.DialogAlreadyShowing, "Dialog is already showing");
        }

        Log.Info($"Showing TCF {(isOptionsDialog ? "options" : "onboarding")} consent dialog.");
        using var linked = CancellationTokenSource.CreateLinkedTokenSource(m_end.Token, cancellationToken);
        var token = linked.Token;
        var pending = new TaskCompletionSource<Result>();
        using var cancelled = token.Register(() => pending.TrySetCanceled(token));
        Device.ShowDialog(isOptionsDialog, new Listener
        {
            DialogShowing = () =>
            {
                if (token.IsCancellationRequested)
                    return;
                m_context.Within(() => NotifyShowing(isOptionsDialog));
                Post(() => ConsentsHelper.RecordDialogAnalytics(isOptionsDialog, true, true, m_lastStatus));
            },
            Success = status =>
            {
                if (token.IsCancellationRequested)
                    return;
                Log.Info("Successfully showed and dismissed TCF consent dialog.");
                Post(() => NotifyDismissed(isOptionsDialog));
                Post(() => ConsentsHelper.RecordDialogAnalytics(isOptionsDialog, false, true, status));
                // The copy at the services may take longer than the dialog's own answer.
                Post(() => _ = m_helper.SyncTcfDataAsync(m_isDisposed ? new CancellationToken(true) : m_end.Token));
                Complete(pending, new Result(true), status);
            },
            Error = (status, error, message) =>
            {
                if (token.IsCancellationRequested)
                    return;
                Log.Error($"Failed to show or dismiss TCF consent dialog: {error}: {message}");
                Post(() => NotifyDismissed(isOptionsDialog));
                Post(() => ConsentsHelper.RecordDialogAnalytics(isOptionsDialog, false, false, status));
                Complete(pending, new Result(false, error, message), status);
            },
        });
        return await pending.Task;
    }

    private void Complete(TaskCompletionSource<Result> pending, Result result, Status status)
    {
        if (pending.TrySetResult(result))
            Post(() => NotifyStatus(status));
    }

    private void Post(Action notify) => m_context.Post(_ => notify(), null);

    private void NotifyShowing(bool isOptionsDialog)
    {
        if (m_isDialogShowing)
        {
            Log.Error("Failed to notify TCF consent is ready to show again because it is already showing.");
            return;
        }

        Log.Info("Notifying TCF consent dialog is ready to show.");
        m_isDialogShowing = true;
        DialogShowing?.Invoke(this, isOptionsDialog);
    }

    private void NotifyDismissed(bool isOptionsDialog)
    {
        if (!m_isDialogShowing)
            return;
        Log.Info("Notifying TCF consent dialog has been dismissed.");
        m_isDialogShowing = false;
        DialogDismissed?.Invoke(this, isOptionsDialog);
    }

    private void NotifyStatus(Status status)
    {
        if (status == Status.Unknown && m_lastStatus == Status.Unknown)
            return;
        Log.Info($"Notifying TCF consent status change from {m_lastStatus} to {status}.");
        m_lastStatus = status;
    }
}
