using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Lets testers end races and parties, and give points to anybody.</summary>
internal static class CompetitionTools
{
    public static void Add(DebugPanel panel, SceneObject page, string title, string change) => panel.AddButton(
        page, title, () => GameClient.Instance!.DebugChangeLeague(change, static (_, _) => { }), isLeftColumn: false);
}
