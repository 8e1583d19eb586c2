using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public static class RoomToys
{
    /// <summary>Whoever knows this kind of toy makes one of the decoration.</summary>
    public static void Build(SceneObject decoration, RoomToy toy)
    {
        foreach (var (kind, build) in Features.Of<IHasRoomToys>().SelectMany(static feature => feature.RoomToys))
        {
            if (kind != toy.Kind)
                continue;
            build(decoration, toy);
            return;
        }

        Log.Warning($"RoomToys :: nobody knows how to build a {toy.Kind}");
    }
}
