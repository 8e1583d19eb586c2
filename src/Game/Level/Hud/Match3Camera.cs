using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>The level's camera shakes when something heavy lands, and closes in on a won level.</summary>
public sealed partial class Match3Camera : Component
{
    public void StartWinningSequence()
    {
    }
}
