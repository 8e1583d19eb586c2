using System.Globalization;
using Plumora.Engine;

namespace Lumet;

/// <summary>What happens in play, written to a file of this device. One at a time.</summary>
public sealed class Analytics : LumetService
{
    public Analytics(Session session) : base(session)
    {
        if (Running != null)
        {
            base.Dispose();
            throw new InvalidOperationException("Running multiple Lumet.Analytics instances is not allowed. Dispose() the previous one first!");
        }

        Running = this;
        Log("sdk_system_info", new Dictionary<string, string>
        {
            ["sdk"] = VornSDK.SdkVersion,
            ["system"] = Environment.OSVersion.Platform.ToString(),
            ["version"] = session.Parameters.ClientVersion,
        });
    }

    private static Analytics? Running
    {
        get => World.Current.Slot<Holder>().Running;
        set => World.Current.Slot<Holder>().Running = value;
    }

    /// <summary>Does nothing while no instance runs.</summary>
    public static void LogStatic(string eventName, IEnumerable<KeyValuePair<string, object>> eventParams) => Running?.Log(
        eventName, eventParams.ToDictionary(static pair => pair.Key, static pair => Convert.ToString(pair.Value, CultureInfo.InvariantCulture) ?? ""));

    public void Log(string eventName, IReadOnlyDictionary<string, string> eventParams)
    {
        ThrowIfDisposed();
        EventLog.Current.Add(eventName, eventParams);
    }

    /// <summary>A milestone after the installation.</summary>
    public void LogPostInstallEvent(string eventName) => Log("attribution_info", new Dictionary<string, string> { ["event"] = eventName });

    public override void Dispose()
    {
        if (Running == this)
            Running = null;
        base.Dispose();
    }

    private sealed class Holder
    {
        public Analytics? Running;
    }
}
