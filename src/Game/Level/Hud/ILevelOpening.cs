using System.Collections;
using Plumora.Board;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Has something to give to a level between its goals and the first move.</summary>
public interface ILevelOpening : IPlace<ILevelOpening>
{
    /// <summary>Runs to its end before the next one begins. None without anything to give. A lesson waits until all are over.</summary>
    IEnumerator? OpenLevel(GameHUD hud, CrumbixGameLogic rules, GridView view);
}
