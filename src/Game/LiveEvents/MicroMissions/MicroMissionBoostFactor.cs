using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>For how long each thing still counts twice or three times. It goes when that is over.</summary>
public sealed class MicroMissionBoostFactor : Component
{
    protected override void OnCreate()
    {
        var label = Object.AddLabel("Time", "", 26, Kit.Cream).At(0, -40).Sized(130, 36).Outlined(Kit.Brown, 5);
        label.Wrap = false;
        var timer = label.Object.Add(new GenericTimer { m_onCountdownEnd = () => Object.Delay(1, () => Object.SetActive(false)) });
        Object.Add(new Debug.OnEnableAction
        {
            Action = () =>
            {
                timer.TargetTime = MicroMissionLogic.Running is { HasBoostFactor: true } logic
                    ? logic.GetBoostFactorEndtime() : DateTime.UnixEpoch;
                timer.Restart();
            },
        });
    }
}
