using System.Text.Json;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Messages that were sent to this device. They stay until somebody has used them, or until the end of the run.</summary>
public sealed partial class RemoteNotificationManager : SceneSingleton<RemoteNotificationManager, SingletonPolicyDontDestroy>
{
    private readonly List<INotification> m_notifications = [];

    public event Action<INotification>? OnNotificationReceived;

    public interface INotification
    {
        string? Title { get; }

        string? Body { get; }

        string? CampaignId { get; }

        /// <summary>The player opened the game with it.</summary>
        bool IsClicked { get; }

        IReadOnlyDictionary<string, object>? CustomData { get; }
    }

    public int Count => m_notifications.Count;

    public INotification Get(int index) => m_notifications[index];

    public INotification? Find(Predicate<INotification> filter) => m_notifications.Find(filter);

    public List<INotification> FindAll(Predicate<INotification> filter) => m_notifications.FindAll(filter);

    public void Consume(INotification notification)
    {
        Log.Info("Consumed notification: " + notification.Title);
        m_notifications.Remove(notification);
    }

    /// <summary>Keeps the message; none when it can't be read.</summary>
    public INotification? NotificationReceived(string payloadJson)
    {
        Log.Info("Notification received:\n" + payloadJson);
        AndroidNotification? notification;
        try
        {
            notification = JsonSerializer.Deserialize<AndroidNotification>(payloadJson, Records.Plain);
        }
        catch (JsonException fault)
        {
            Log.Error("Failed to deserialize remote notification: " + fault.Message);
            return null;
        }

        if (notification == null)
            return null;
        m_notifications.Add(notification);
        Log.Info("Added notification: " + notification.Title);
        OnNotificationReceived?.Invoke(notification);
        return notification;
    }

    /// <summary>As it is sent. Nobody reads more of it than this.</summary>
    public sealed class AndroidNotification : INotification
    {
        public string? title;
        public string? campaignId;
        public bool clicked;

        public string? Title => title;

        public string? Body => null;

        public string? CampaignId => campaignId;

        public bool IsClicked => clicked;

        public IReadOnlyDictionary<string, object>? CustomData => null;
    }
}
