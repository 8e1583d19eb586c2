namespace Zendra.Lumet.TcfConsent;

public delegate void ConsentDialogEventHandler(IConsent sender, bool isOptionsDialog);

/// <summary>Asks players about advertisers where the law wants it, and keeps the services' copy of their choice up to date.</summary>
public interface IConsent : IDisposable
{
    event ConsentDialogEventHandler? DialogShowing;

    event ConsentDialogEventHandler? DialogDismissed;

    Task<Result> InitializeAsync(Settings? settings, CancellationToken cancellationToken);

    /// <summary>Ends when the player has left the dialog.</summary>
    Task<Result> ShowDialogAsync(bool isOptionsDialog, CancellationToken cancellationToken);

    bool IsDialogRequired();

    bool IsOptionsDialogRequired();
}

public static class ConsentFactory
{
    public static IConsent Create(global::Lumet.Session session) => new Internal.Consent(session);
}
