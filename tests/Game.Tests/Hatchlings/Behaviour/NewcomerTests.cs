/*
 * Loads every room of the catalogue and brings its hatchlings home one at a time as newcomers,
 * each into a room emptied of the others. The first decoration that an event then reports as used,
 * jumped on or clicked has to be the one that carries the newcomer's id.
 */
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Every hatchling has brought something into its room, and shows at once what that is for.</summary>
public sealed class NewcomerTests : IDisposable
{
    private const int MostSeconds = 25;

    private readonly GameStage m_stage = new();

    public static TheoryData<string> Rooms => [.. RoomCatalogue.Ids];

    public void Dispose() => m_stage.Dispose();

    [Theory, MemberData(nameof(Rooms))]
    public void A_newcomer_goes_to_its_own_thing_first(string roomId)
    {
        m_stage.Start("--scene", roomId);
        m_stage.World.Scenes.LoadNow(roomId);
        m_stage.World.StepSeconds(1);
        var room = SimManager.Instance!;
        // The ids are copied before the loop below removes the agents they come from.
        string[] everybody = [.. room.Agents.Select(static agent => agent.HatchlingId)];
        var faults = new List<string>();
        SceneObject? done = null;
        EventManager.Connect<GameEvent>(happened =>
        {
            // Only the first event whose target belongs to a decoration counts; later ones don't
            // replace it.
            if (happened.type is GameEventTypes.DecoUsed or GameEventTypes.HatchlingJumpedOn or GameEventTypes.DecoClicked)
                done ??= happened.target?.GetAbove<Decoration>()?.Object;
        });
        foreach (string id in everybody)
        {
            // Works on a copy, because removing hatchlings changes the list of agents.
            foreach (var agent in room.Agents.ToArray())
                agent.Object.Remove();
            m_stage.World.Step();
            var own = room.Decorations.Find(decoration => decoration.m_hatchlingId == id && decoration.Object.IsActive);
            var newcomer = room.BringHome(new HatchlingInventoryItem { stringId = id })!;
            newcomer.SetAsNew();
            // Cleared only now, so that nothing from the previous round is taken for this
            // newcomer's choice.
            done = null;
            // The result isn't needed: if time runs out, done is still null and the fault says
            // that it went to nothing.
            m_stage.World.StepUntil(() => done != null, 60 * MostSeconds);
            if (own == null || done != own.Object)
                faults.Add($"{id} has {own?.Name ?? "nothing"} and went to {done?.Name ?? "nothing"}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
