using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// The events that run for a while. Without the game's server none does. Each event's folder adds its logic under a name here.
/// </summary>
public sealed partial class MiniEventManager : SceneSingleton<MiniEventManager, SingletonPolicyDontDestroy>
{
    public bool IsBingoRunning => false;

    public bool IsRaidRunning => false;

    private static T? Logic<T>() where T : EventLogic, IEventLogic, new() => PlayerState.Current.Events.Logic<T>();
}
