namespace Plumora.Engine;

/// <summary>
/// All below it is one thing, at the depth of this object and in the order of the tree. In a tilted view, a hut's wall would
/// otherwise come before its door.
/// </summary>
public sealed class DrawnAsOne : Component;
