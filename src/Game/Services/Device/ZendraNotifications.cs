using Lumet;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>Messages that are sent to this device. None come to a desktop; tests and testers can send some.</summary>
public static class ZendraNotifications
{
    public enum ErrorType
    {
        InvalidState = 0,
        SystemError = 1,
    }

    public enum Status
    {
        Unregistered = 0,
        Pending = 1,
        Registered = 2,
    }

    public static string Version => "2.1";

    public static void Register(Action<string, bool> onTokenReceived, Action<string> onNotification, Action<ErrorType, string> onError)
    {
        ArgumentNullException.ThrowIfNull(onTokenReceived);
        ArgumentNullException.ThrowIfNull(onNotification);
        ArgumentNullException.ThrowIfNull(onError);
        World.Current.Slot<Device>().Register(onTokenReceived, onNotification, onError);
    }

    /// <summary>A message arrives, as if the services had sent it.</summary>
    public static void NotificationReceived(string payload) => World.Current.Slot<Device>().Receive(payload);

    /// <summary>What the next registration fails with; for tests and testers.</summary>
    public static string? Fault
    {
        get => World.Current.Slot<Device>().Fault;
        set => World.Current.Slot<Device>().Fault = value;
    }

    private sealed class Device
    {
        private readonly string m_token = Guid.NewGuid().ToString("N");
        private Status m_status;
        private Action<string, bool>? m_tokenReceived;
        private Action<string>? m_notificationReceived;

        public string? Fault { get; set; }

        public void Register(Action<string, bool> onTokenReceived, Action<string> onNotification, Action<ErrorType, string> onError)
        {
            if (m_status == Status.Pending)
            {
                onError(ErrorType.InvalidState, "Wrong state! Registration is pending!");
                return;
            }

            (m_tokenReceived, m_notificationReceived) = (onTokenReceived, onNotification);
            if (m_status == Status.Registered)
            {
                onTokenReceived(m_token, true);
                return;
            }

            m_status = Status.Pending;
            Application.Post(() =>
            {
                if (Fault is { } fault)
                {
                    (m_status, m_tokenReceived, m_notificationReceived) = (Status.Unregistered, null, null);
                    onError(ErrorType.SystemError, fault);
                    return;
                }

                m_status = Status.Registered;
                m_tokenReceived?.Invoke(m_token, true);
            });
        }

        public void Receive(string payload)
        {
            if (m_notificationReceived is { } handler)
                Application.Post(() => handler(payload));
        }
    }
}
