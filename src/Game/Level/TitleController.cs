using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>The banner behind a popup's title tells how hard the level is.</summary>
public sealed partial class TitleController : Component
{
    public void Refresh()
    {
    }
}
