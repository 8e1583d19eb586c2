using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The plain list of all levels.</summary>
public sealed class PopupLevels : PopupBase
{
}
