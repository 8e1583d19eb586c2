using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>The generator event's meter in a level.</summary>
public sealed partial class GlintGeneratorIngameUI : Component
{
    /// <summary>The level's strip stands, and its meter may take its place.</summary>
    public void Init() => Object.SetActive(false);

    protected override void OnFirstRun() => Init();
}
