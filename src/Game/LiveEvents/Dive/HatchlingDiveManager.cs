using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The hatchling dive: a road of its own with chests on the way, for as long as the server says.</summary>
public sealed partial class HatchlingDiveManager : SceneSingleton<HatchlingDiveManager, SingletonPolicyDontDestroy>
{
    /// <summary>The hatchling has still to drop into the water, once in each run of the game.</summary>
    public bool ShowDropInAnim { get; set; } = true;

    /// <summary>None without a dive.</summary>
    public HatchlingDiveData? Data => PlayerState.Current.Dive;

    /// <summary>Neither the first moment of its time nor the last one belongs to it.</summary>
    public bool IsHatchlingDiveRunning
    {
        get
        {
            double now = (PlayerState.Current.Now() - DateTime.UnixEpoch).TotalMilliseconds;
            return Data is { } dive && now > dive.startTime && now < dive.endTime;
        }
    }

    /// <summary>The levels that are won.</summary>
    public int GetHatchlingDiveProgress() => IsHatchlingDiveRunning ? Data!.progress : 0;

    public DateTime GetHatchlingDiveEndTime() => DateTime.UnixEpoch.AddMilliseconds(Data?.endTime ?? 0);
}
