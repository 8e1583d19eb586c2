using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>An effect that others start: it comes after its delay, where a marker stands.</summary>
public sealed class PlayParticleSystem
{
    private Tween? m_start;

    public Template? particleSystem;

    /// <summary>The effect takes its parent and its place.</summary>
    public SceneObject position = null!;

    public float delay;

    /// <summary>The last copy.</summary>
    public SceneObject? spawnedObject;

    public void Run()
    {
        if (particleSystem != null)
            m_start = position.Delay(delay, Spawn);
    }

    /// <summary>Takes the last copy away, also one that is still to come.</summary>
    public void Reset()
    {
        m_start?.Cancel();
        spawnedObject?.Remove();
    }

    private void Spawn()
    {
        spawnedObject = particleSystem!.Copy(position.Parent);
        spawnedObject.Transform.LocalPosition = position.Transform.LocalPosition;
        spawnedObject.Transform.LocalAngles = position.Transform.LocalAngles;
        spawnedObject.Transform.LocalScale = position.Transform.LocalScale;
    }
}
