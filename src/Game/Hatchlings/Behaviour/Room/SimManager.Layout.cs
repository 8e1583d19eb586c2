using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class SimManager
{
    /// <summary>No room has more hatchlings than this.</summary>
    private const int Places = 6;

    /// <summary>A room needs one, besides its floor, its decorations and its walls.</summary>
    public static Template Template { get; } = new("Simulation", static made =>
    {
        AddPlace(made, "HatchlingOutfitPos", s_focus with { Y = 0 });
        AddPlace(made, "HatchlingOutfitLine", s_lineCenter);
        var line = AddPlace(made, "HatchlingOutfitPositions", Vector3.Zero);
        for (int i = 0; i < Places; i++)
            AddPlace(line, "Place " + i, FindPlace(i));
        made.Add<PointToGoLogic>();
        made.Add<SpeechBubbleData>();
        made.Add(new SimManager
        {
            DepressedResource = AddPlace(made, "Depressed", Vector3.Zero),
            ExtSpeechResource = AddPlace(made, "Speech", Vector3.Zero),
            SayResource = AddPlace(made, "Say", Vector3.Zero),
            NewHatchlingPosition = AddPlace(made, "NewHatchling", new Vector3(0.06f, 0, -16.1f)),
        });
    });

    /// <summary>From the middle outwards, those at the sides a little nearer.</summary>
    private static Vector3 FindPlace(int index)
    {
        float side = (index + 1) / 2 * (index % 2 == 0 ? 1 : -1) + 0.5f * (1 - Places % 2);
        return new Vector3(side * 1.05f, 0, -10.5f - MathF.Abs(side) * 0.25f);
    }

    private static SceneObject AddPlace(SceneObject parent, string name, Vector3 position)
    {
        var place = new SceneObject(name, parent);
        place.Transform.LocalPosition = position;
        return place;
    }
}
