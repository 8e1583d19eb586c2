using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed partial class ColorRemoverButton : Component
{
    /// <summary>Without one colour the level would be won.</summary>
    public void SetSuggestion(bool isOn)
    {
    }
}
