namespace Plumora.Game.Framework;

/// <summary>
/// Base of the interfaces by which features take their place somewhere: a button on the island, a step of a level's start.
/// A feature with several places can stand at a number of its own in each: <c>int IPlace&lt;IHasIslandButtons&gt;.Number => 30;</c>
/// </summary>
public interface IPlace<TPlace> where TPlace : class, IPlace<TPlace>
{
    int Number => 0;
}
