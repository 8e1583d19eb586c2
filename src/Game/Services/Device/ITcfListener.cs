namespace Plumora.Game.Services;

/// <summary>Hears how a consent dialog goes.</summary>
public interface ITcfListener
{
    void OnDialogShowing();

    void OnSuccess(int status);

    void OnError(int status, int error, string message);
}
