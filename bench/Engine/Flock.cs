using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>Ten hatchlings who walk and dance in outfits that move by themselves: the most that a room has at home.</summary>
internal static class Flock
{
    public static void Build()
    {
        var rig = FigureLibrary.Get("hatchling")!;
        var outfits = rig.Skins.Where(static skin => skin.Always.Count > 0 && skin.Name.Contains("_outfit", StringComparison.Ordinal)).Take(10).ToArray();
        for (int i = 0; i < outfits.Length; i++)
        {
            string owner = outfits[i].Name[..(outfits[i].Name.IndexOf('_', outfits[i].Name.IndexOf('_') + 1) + 1)];
            var own = rig.Skins.First(skin => skin.Name.StartsWith(owner, StringComparison.Ordinal));
            var hatchling = new SceneObject(own.Name);
            hatchling.Transform.LocalPosition = new Vector3(i % 3 * 3 - 3, 6 - i / 3 * 4, 0);
            hatchling.Add<Figure>().Load(rig.Name, own.Name, outfits[i].Name).SetAnimation(0, i % 2 == 0 ? "WALK" : "LOOP_DANCE", true);
        }
    }
}
