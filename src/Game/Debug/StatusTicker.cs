using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Debug;

/// <summary>Keeps the <see cref="StatusReadout"/> true while somebody sees it.</summary>
internal sealed class StatusTicker : Component
{
    private const float Seconds = 0.1f;

    public required Label Text { get; init; }

    protected override void OnEnabled() => StartRoutine(Run());

    private IEnumerator Run()
    {
        while (true)
        {
            Text.Text = StatusReadout.Describe();
            yield return Wait.Seconds(Seconds);
        }
    }
}
