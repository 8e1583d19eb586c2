namespace Plumora.Game.Framework;

/// <summary>
/// What a folder gives to the whole. Each folder has one subclass, which is found by itself and serves every world, so it holds
/// no state. Whoever takes something in keeps a small interface for it (<see cref="IPlace{T}"/>), and the feature's class
/// implements it.
/// </summary>
public abstract class Feature;
