using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Keys to press, and to jump on.</summary>
public sealed partial class Piano : Component
{
    public SceneObject m_startPointTransform = null!;

    /// <summary>The lowest first.</summary>
    public List<PianoKey> m_keys = [];
}
