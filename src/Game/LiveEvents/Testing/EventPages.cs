/*
 * Lists the debug pages of three single events; each entry carries a factory that makes its page
 * object and builds the controls only when it is called.
 */
using Plumora.Game.Debug;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Testers' pages of single events.</summary>
public sealed class EventPages : Feature, IHasDebugPages
{
    public IEnumerable<DebugPage> DebugPages =>
    [
        new(5, "BINGO", static (panel, page) => new BingoPage(panel, page).Build()),
        new(6, "Dream", static (panel, page) => new DreamPage(panel, page).Build()),
        new(7, "Collect Tokens", static (panel, page) => new CollectPage(panel, page).Build()),
    ];
}
