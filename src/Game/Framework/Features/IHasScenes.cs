namespace Plumora.Game.Framework;

/// <summary>Brings scenes, each by its name.</summary>
public interface IHasScenes : IPlace<IHasScenes>
{
    IEnumerable<(string Name, Action Build)> Scenes { get; }
}
