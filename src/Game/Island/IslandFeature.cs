/*
 * Lists the island's toys, scenes and popup companions, each toy and scene paired with the method
 * that builds it.
 */
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed class IslandFeature : Feature, IHasPopupCompanions, IHasScenes, IHasRoomToys
{
    public IEnumerable<(string Kind, Action<SceneObject, RoomToy> Build)> RoomToys => [(FruitTree.Kind, FruitTree.Build), (Balloons.Kind, Balloons.Build), .. Guests.Kinds];

    /// <summary>
    /// Rooms named in Later get no scene. The lambdas put off building until a scene is asked for.
    /// </summary>
    public IEnumerable<(string Name, Action Build)> Scenes =>
    [
        (StatusBarExhibit.SceneName, StatusBarExhibit.Build),
        .. RoomCatalogue.Ids.Except(RoomCatalogue.Later).Select(static id => (id, (Action)(() => RoomScene.Build(id)))),
    ];

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager) =>
        [IslandStatusBar.Template.Copy<IslandStatusBar>(manager.PopupRoot), new PopupScheduler()];
}
