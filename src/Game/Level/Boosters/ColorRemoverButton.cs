using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed partial class ColorRemoverButton : Component
{
    /// <summary>The squares that mark a cell where it may land, and one where it may not.</summary>
    public void Init(SceneObject rectangle, SceneObject rectangleNoDrop)
    {
    }

    /// <summary>Without one colour the level would be won.</summary>
    public void SetSuggestion(bool isOn)
    {
    }
}
