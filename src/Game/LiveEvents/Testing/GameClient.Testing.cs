using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    /// <summary>For testers: sets events of the own player to "calendar", "off", "on" for some minutes, or "end" within one.</summary>
    public void DebugSwitchEvents(string names, string mode, int minutes, Action<GameRequestError, PlayerStatusResponse?> handler) =>
        EnqueueWhenLoggedIn(() => new RequestSwitchEvents(names, mode, minutes), handler);
}

internal sealed class RequestSwitchEvents(string names, string mode, int minutes)
    : PayloadRequest<PlayerStatusResponse>($"/dev/event?name={Uri.EscapeDataString(names)}&mode={mode}&minutes={minutes}", "DebugSwitchEvents");
