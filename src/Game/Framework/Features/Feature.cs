namespace Plumora.Game.Framework;

/// <summary>
/// What a folder gives to the whole. Its subclasses are found by themselves and serve every world, so they hold no state. Whoever
/// takes something in keeps a small interface for it (<see cref="IPlace{T}"/>), and a feature's class implements it. A folder needs one
/// such class, and another for each further turn that it wants in the same place.
/// </summary>
public abstract class Feature;
