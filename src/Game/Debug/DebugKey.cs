using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>Opens the panel and closes it, whatever the game does.</summary>
internal sealed class DebugKey : Component
{
    private const string Key = "F1";

    public required PopupManager Manager { get; init; }

    protected override void Tick()
    {
        if (World.Input.IsKeyPressed(Key))
            Manager.ToggleDebugPanel();
    }
}
