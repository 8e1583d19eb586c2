using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>For how long each thing still counts twice or three times. It goes when that is over, and stays when it is made longer.</summary>
public sealed class MicroMissionBoostFactor : GenericTimer
{
    protected override void OnCreate()
    {
        m_countdownText = Object.AddLabel("Time", "", 26, Kit.Cream).At(0, -40).Sized(130, 36).Outlined(Kit.Brown, 5);
        m_countdownText.Wrap = false;
        base.OnCreate();
    }

    protected override DateTime? FindEnd() => MicroMissionLogic.Running is { HasBoostFactor: true } logic ? logic.GetBoostFactorEndtime() : null;

    protected override void OnEnd() => Object.Delay(1, () =>
    {
        if (FindEnd() == null)
            Object.SetActive(false);
        else
            Restart();
    });
}
