using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Lets an impatient player hurry rewards along: the first touch doubles the game's speed until it is turned off.</summary>
public sealed class FastForwardController : Component, IPopupCompanion
{
    public float m_accel = 0.05f;
    public float m_maxTimeScale = 2;
    public bool isOn;
    public bool manualOverride;

    private bool m_fastForwarding;

    public void TurnOn() => isOn = true;

    public void TurnOff() => isOn = false;

    public void SetOverride(bool set) => manualOverride = set;

    protected override void Tick()
    {
        if (manualOverride)
            return;
        var time = World.Time;
        if (isOn)
        {
            // A scale of 0 is a pause, which nobody's impatience ends.
            if ((World.Input.IsHeld || m_fastForwarding) && time.TimeScale > 0)
            {
                time.TimeScale = m_maxTimeScale;
                m_fastForwarding = true;
            }

            return;
        }

        if (time.TimeScale > 1)
        {
            float slower = time.TimeScale - 2 * m_accel;
            time.TimeScale = slower < 1.001f ? 1 : slower;
        }

        if (time.TimeScale <= 1)
            m_fastForwarding = false;
    }
}
