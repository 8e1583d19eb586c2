using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Marks an object whose label is the pattern of a style.</summary>
public sealed class TextStyle : Component;

/// <summary>Names the style that a label belongs to.</summary>
public sealed class StyleApplier : Component
{
    public TextStyle? m_textStyle;
}
