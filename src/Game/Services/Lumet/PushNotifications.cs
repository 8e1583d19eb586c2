namespace Lumet;

/// <summary>Tells the services which device a player can be reached on.</summary>
public sealed class PushNotifications : LumetService
{
    private readonly string m_deviceToken;

    public PushNotifications(Session session, string deviceToken) : base(session)
    {
        ArgumentNullException.ThrowIfNull(deviceToken);
        m_deviceToken = deviceToken;
    }

    public void RegisterDevice(Action onSuccess, Action<int, string> onError) => Tell("register FCM " + m_deviceToken.Length, onSuccess, onError);

    public void NotificationClicked(string campaignId, Action onSuccess, Action<int, string> onError) =>
        Tell("clicked " + campaignId, onSuccess, onError);

    private void Tell(string what, Action onSuccess, Action<int, string> onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Task.FromResult(new Reply<string>(what)), _ => onSuccess(), (refusal, message) => onError((int)refusal, message));
    }
}
