using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>Makes toys of decorations, by the kind that a room's file names. The decoration is built, but not yet created.</summary>
public interface IHasRoomToys : IPlace<IHasRoomToys>
{
    IEnumerable<(string Kind, Action<SceneObject, RoomToy> Build)> RoomToys { get; }
}
