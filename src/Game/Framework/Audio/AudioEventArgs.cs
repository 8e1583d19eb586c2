using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What a posted sound event tells a sound script.</summary>
public class AudioEventArgs(SceneObject? source = null)
{
    public SceneObject? Source { get; } = source;

    /// <summary>The posted name; filled in by the front end.</summary>
    public string MappedEventName { get; set; } = "";
}

public class MyCustomEventArgs(SceneObject? source, float positionX) : AudioEventArgs(source)
{
    public float PositionX { get; } = positionX;
}
