using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// Shows in the popup before a level what an event has to do with it. All are asked each time it opens; who doesn't run answers with
/// nothing.
/// </summary>
public interface IBeforeLevel : IPlace<IBeforeLevel>
{
    /// <summary>Stands at the panel's side and leads to the event.</summary>
    Template? Button => null;

    /// <summary>As wide as the goals, and below them.</summary>
    Template? Row => null;

    /// <summary>What it collects in the coming level.</summary>
    Sprite? Token => null;

    /// <summary>The level starts: a map from which the popup was opened goes away.</summary>
    void MakeWay() { }
}
