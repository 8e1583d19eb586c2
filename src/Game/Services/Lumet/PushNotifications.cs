namespace Lumet;

/// <summary>Tells the services which device a player can be reached on. Here that ends in a file of this device.</summary>
public sealed class PushNotifications : LumetService
{
    private const string ProviderType = "FCM";

    public PushNotifications(Session session, string deviceToken) : base(session) => ArgumentNullException.ThrowIfNull(deviceToken);

    public void RegisterDevice(Action onSuccess, Action<int, string> onError) => Tell("push_device", "provider", ProviderType, onSuccess, onError);

    public void NotificationClicked(string campaignId, Action onSuccess, Action<int, string> onError) =>
        Tell("push_clicked", "campaign", campaignId, onSuccess, onError);

    private void Tell(string name, string key, string value, Action onSuccess, Action<int, string> onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() =>
        {
            EventLog.Current.Add(name, new Dictionary<string, string> { [key] = value });
            return Task.FromResult(new Reply<bool>(true));
        }, _ => onSuccess(), (refusal, message) => onError((int)refusal, message));
    }
}
