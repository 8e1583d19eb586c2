using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class Piano
{
    private const float KeyWidth = 0.43f;
    private const float KeyLength = 1.36f;

    /// <summary>It lies on the floor: one plays it with one's feet.</summary>
    internal static void Build(SceneObject made, RoomToy toy)
    {
        var deco = made.Get<Decoration>()!;
        deco.m_allowDragging = false;
        made.AddFlatPart("Frame", toy.Art("piano"), Vector3.Zero, order: 1);
        // Fingers feel it, and those who walk over it don't stand on a decoration. Its own body lies below the keys.
        made.Layer = RoomLayers.Hatchling;
        made.Add(new BoxCollider { Center = new Vector3(0, -0.1f, 0), Size = new Vector3(2, 0.02f, 1), IsTrigger = true });
        // Only who plays steps on the keys. Decorations may well stand on them, so the piano itself takes no room.
        new SceneObject("Keys only", made).Add(new WalkObstacle { Size = new Vector2(KeyWidth * s_keyNames.Length, KeyLength) });
        var piano = made.Add<Piano>();
        for (int i = 0; i < s_keyNames.Length; i++)
            piano.m_keys.Add(AddKey(made, i, toy));
        made.AddActivityPoint(new Vector3(0, 0, -1.3f));
        piano.m_startPointTransform = deco.m_activityPoints[0];
    }

    private static PianoKey AddKey(SceneObject made, int index, RoomToy toy)
    {
        // Players land beside a key's place, so that lies behind what is seen of it.
        var key = new SceneObject("Key " + s_keyNames[index], made) { Layer = RoomLayers.Hatchling };
        key.Transform.LocalPosition = new Vector3((index - (s_keyNames.Length - 1) / 2f) * KeyWidth, 0.02f, 0) - s_besideKey;
        key.AddFlatPart("Plank", toy.Art("key"), s_besideKey, order: 2);
        key.Add(new BoxCollider { Center = s_besideKey, Size = new Vector3(KeyWidth, 0.06f, KeyLength), IsTrigger = true });
        return key.Add(new PianoKey { m_audioEvent = $"piano_key_{index + 1}" });
    }
}
