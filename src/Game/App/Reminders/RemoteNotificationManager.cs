using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>Messages that were sent to this device.</summary>
public sealed partial class RemoteNotificationManager : SceneSingleton<RemoteNotificationManager, SingletonPolicyDontDestroy>
{
    public interface INotification
    {
        /// <summary>The player opened the game with it.</summary>
        bool IsClicked { get; }

        string CampaignId { get; }
    }

    /// <summary>Keeps the message; none when it can't be read.</summary>
    public INotification? NotificationReceived(string payloadJson) => null;
}
