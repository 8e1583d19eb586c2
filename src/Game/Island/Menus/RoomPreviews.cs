using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>
/// Small pictures of the rooms, for cards and letters. Each is taken once, of the room's own scenery, which stands out of sight for
/// the moment that this needs.
/// </summary>
public sealed class RoomPreviews : Component
{
    private const int Width = 720;
    private const int Height = 376;
    private const int MostFramesToDraw = 90;
    private const int FramesToShow = 4;
    private const float FarBelow = -400;

    /// <summary>Nothing else is on it.</summary>
    private const int OwnLayer = 27;

    private static readonly Vector3 s_eye = new(0, 12, -44);

    private readonly Dictionary<string, Sprite> m_taken = [];
    private readonly List<(string RoomId, Picture Shown)> m_waiting = [];
    private Routine? m_work;

    /// <summary>The picture gets it as soon as it is there.</summary>
    public static void Show(Picture picture, string roomId)
    {
        var world = World.Current;
        var album = world.Slot<Kept>();
        if (album.Previews is not { IsAlive: true })
        {
            var place = new SceneObject("Room previews");
            world.Scenes.KeepAlive(place);
            album.Previews = place.Add<RoomPreviews>();
        }

        album.Previews.ShowSoon(picture, roomId);
    }

    private void ShowSoon(Picture picture, string roomId)
    {
        if (m_taken.TryGetValue(roomId, out var known))
        {
            picture.Sprite = known;
            return;
        }

        m_waiting.Add((roomId, picture));
        if (m_work is not { IsRunning: true })
            m_work = StartRoutine(TakeAll());
    }

    private IEnumerator TakeAll()
    {
        // Whoever asks for many does so in one frame, the most important one last.
        yield return null;
        while (m_waiting.Count > 0)
        {
            string roomId = m_waiting[^1].RoomId;
            if (m_waiting[^1].Shown.IsAlive)
                yield return Take(roomId);
            m_taken.TryGetValue(roomId, out var taken);
            foreach (var (_, shown) in m_waiting.Where(waiting => waiting.RoomId == roomId && waiting.Shown.IsAlive))
                shown.Sprite = taken ?? shown.Sprite;
            m_waiting.RemoveAll(waiting => waiting.RoomId == roomId);
        }
    }

    private IEnumerator Take(string roomId)
    {
        var plan = RoomPlan.Read(roomId);
        if (plan.Backdrop.Length == 0)
            yield break;
        var stage = new SceneObject("Preview of " + roomId, Object) { Layer = OwnLayer };
        stage.Transform.LocalPosition = new Vector3(0, FarBelow, 0);
        var eye = new SceneObject("Eye", stage);
        eye.Transform.LocalPosition = s_eye;
        eye.Transform.LocalAngles = new Vector3(10.5f, 0, 0);
        var view = new CameraPicture(Object, Width, Height);
        new SceneObject("Backdrop", stage).AddBackdrop(plan.Backdrop);
        var pieces = new SceneObject("Pieces", stage);
        foreach (var piece in plan.Pieces)
            pieces.AddThing(piece);
        var camera = eye.Add(new Camera { IsPerspective = true, FieldOfView = 13, LayerMask = 1u << OwnLayer, Target = view, Enabled = false });
        for (int frame = 0; frame < MostFramesToDraw && !camera.Prepare(); frame++)
            yield return null;
        for (int frame = 0; frame < FramesToShow; frame++)
            yield return null;
        camera.Render();
        stage.Remove();
        m_taken[roomId] = view.Sprite;
    }

    private sealed class Kept
    {
        public RoomPreviews? Previews;
    }
}
