using Plumora.Engine;
using Plumora.Game.Services;

namespace Plumora.Game.Player;

internal static class PrefsStage
{
    /// <summary>Only what keeps the player's file, so that every change of the disk is known.</summary>
    public static GameStage StartPrefs(this GameStage device)
    {
        device.Begin();
        new SceneObject("Hatch").Add<Hatch>();
        new SceneObject("UserPrefs").Add<UserPrefs>();
        device.World.Step();
        return device;
    }
}
