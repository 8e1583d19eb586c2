using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>A goal with its count, on its way to the strip above the board.</summary>
public sealed partial class FlyingObjectiveIcon : Component
{
    public string Label { get; set; } = "";

    public bool LabelVisible { get; set; } = true;

    public UIRect Flyingroot => Object.Rect;
}
