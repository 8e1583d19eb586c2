using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Brings lessons that run in certain levels.</summary>
public interface IHasLevelTutorials : IPlace<IHasLevelTutorials>
{
    /// <summary>A template with a <see cref="Match3Tutorial"/>; none for a level without a lesson.</summary>
    Template? FindTutorial(string levelName);
}
