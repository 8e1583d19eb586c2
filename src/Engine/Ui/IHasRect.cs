namespace Plumora.Engine;

/// <summary>Something that stands in the interface, so that the same line can place an object or any of its components.</summary>
public interface IHasRect
{
    UIRect Rect { get; }
}
