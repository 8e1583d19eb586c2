using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The sounds of an introduction, as its clip names them.</summary>
public sealed class IntroScreen : Component
{
    public void AudioEvent(string name) => AudioWrapper.Instance.PostEvent(name);
}
