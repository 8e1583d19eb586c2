/*
 * Ticks its enabled children in order within one tick and counts their results against the two
 * policies, until one of these ends the whole.
 */
namespace GameBT;

/// <summary>All children at once. How many must succeed or fail for the whole to end is up to its policies.</summary>
public sealed class Parallel(string name, Parallel.Policy successPolicy, Parallel.Policy failPolicy, bool tickTerminated) : Composite(name)
{
    public enum Policy
    {
        One = 0,
        All = 1,
    }

    protected override void OnInitialize()
    {
        // Otherwise results from the last run would count in this one.
        foreach (var child in m_children)
            child.Reset();
    }

    protected override Status Update()
    {
        int count = 0, successes = 0, failures = 0;
        foreach (var child in m_children)
        {
            if (!child.Enabled)
                continue;
            count++;
            // A child that has ended adds its kept status to the count again, unless
            // tickTerminated has it ticked anew.
            switch (child.IsTerminated && !tickTerminated ? child.Status : child.Tick())
            {
                case Status.Failure when failPolicy == Policy.One:
                    // Children further down aren't ticked any more in this round.
                    return Status.Failure;
                case Status.Failure:
                    failures++;
                    break;
                case Status.Success when successPolicy == Policy.One:
                    return Status.Success;
                case Status.Success:
                    successes++;
                    break;
            }
        }

        // With no enabled child 0 equals 0, so this policy fails at once.
        if (failPolicy == Policy.All && failures == count)
            return Status.Failure;
        return successPolicy == Policy.All && successes == count ? Status.Success : Status.Running;
    }

    /// <summary>
    /// On any ending, not only an abort, as one child may decide while others still run.
    /// </summary>
    protected internal override void OnTerminate(Status status) => AbortRunning();
}
