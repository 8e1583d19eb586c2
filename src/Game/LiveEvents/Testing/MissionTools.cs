/*
 * Adds a button to the testers' events page that completes the current micro mission and then
 * requests the player status. It does nothing without a mission or when the mission is already
 * full.
 */
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Missions ask for things that only played levels hold.</summary>
public sealed class MissionTools : Feature, IHasEventTools
{
    public void AddTools(DebugPanel panel, SceneObject page) => panel.AddButton(page, "Finish the mission", static () =>
    {
        if (MiniEventManager.Instance?.MicroMissionLogic?.GetCurrentMicroMissionInfo() is not { } mission || mission.progress >= mission.value)
            return;
        // The operation gets the missing amount, not the total: 3 of 10 sends 7.
        Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateMicroMissionProgress(mission.index, mission.value - mission.progress));
        GameClient.Instance?.PlayerStatus(false, "DebugMicroMission");
    }, isLeftColumn: false);
}
