using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Quests;

public sealed partial class QuestChest
{
    private const float LockSize = 0.44f;

    /// <summary>Where locks hang, from left to right.</summary>
    private static readonly Dictionary<int, Vector2[]> s_locks = new()
    {
        [3] = [new(-0.62f, 0.5f), new(0, 0.42f), new(0.62f, 0.5f)],
        [4] = [new(-0.72f, 0.54f), new(-0.25f, 0.42f), new(0.25f, 0.42f), new(0.72f, 0.54f)],
        [5] = [new(-0.8f, 0.6f), new(-0.42f, 0.46f), new(0, 0.4f), new(0.42f, 0.46f), new(0.8f, 0.6f)],
    };

    /// <summary>Hangs the locks on a chest. None shows until <see cref="Setup"/>.</summary>
    public static QuestChest AddTo(SceneObject chest)
    {
        var locks = new SceneObject("Locks", chest);
        locks.Transform.LocalPosition = new Vector3(0, 0, -0.05f);
        return locks.Add(new QuestChest { m_lockLayout3 = AddLocks(locks, 3), m_lockLayout4 = AddLocks(locks, 4), m_lockLayout5 = AddLocks(locks, 5) });
    }

    private static SceneObject AddLocks(SceneObject look, int count)
    {
        var layout = new SceneObject(count + " locks", look) { ActiveSelf = false };
        foreach (var place in s_locks[count])
        {
            var one = new SceneObject("Lock", layout);
            one.Transform.LocalPosition = new Vector3(place, 0);
            var picture = new SceneObject("Look", one);
            picture.Transform.SetScale(LockSize);
            picture.Add(new Picture { Sprite = Pictures.Get("trail/lock") });
            one.Add<Animator>().Load("chestLock");
        }

        return layout;
    }
}
