namespace GameBT;

/// <summary>Runs for one tick, that of the given number, and else answers its result at once.</summary>
public sealed class BTRunning(string name, int maxCount, Status result) : Behaviour("RunningOnce_" + name)
{
    private int m_counter;

    protected override void OnInitialize() => m_counter = 0;

    protected override Status Update() => ++m_counter == maxCount ? Status.Running : result;
}
