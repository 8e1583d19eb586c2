using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

public sealed partial class QuestChest
{
    private const float Size = 0.72f;
    private const float LockSize = 0.44f;

    /// <summary>Where locks hang, from left to right.</summary>
    private static readonly Dictionary<int, Vector2[]> s_locks = new()
    {
        [3] = [new(-0.62f, 0.5f), new(0, 0.42f), new(0.62f, 0.5f)],
        [4] = [new(-0.72f, 0.54f), new(-0.25f, 0.42f), new(0.25f, 0.42f), new(0.72f, 0.54f)],
        [5] = [new(-0.8f, 0.6f), new(-0.42f, 0.46f), new(0, 0.4f), new(0.42f, 0.46f), new(0.8f, 0.6f)],
    };

    /// <summary>The chest as it stands in a scene; its reveal wears the same.</summary>
    public static string SkinOf(ChestType type) => type switch
    {
        ChestType.SeasonStandard or ChestType.SeasonDig => "EventNormal",
        ChestType.SeasonGrand => "EventGrand",
        _ => "BoxGold",
    };

    public static Template TemplateOf(ChestType type) => new("Chest", made =>
    {
        var look = new SceneObject("Look", made);
        look.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        look.Transform.SetScale(Size);
        look.Add<DrawnAsOne>();
        var body = new SceneObject("Body", look);
        body.Transform.LocalPosition = new Vector3(0, 1, 0);
        var figure = body.Add<Figure>().Load("chest", SkinOf(type));
        figure.SetAnimation(0, "Rattle", true);
        look.Add(new TapTarget { Center = new Vector2(0, 0.95f), Size = new Vector2(3, 2.4f) });
        var chest = new QuestChest { m_lockLayout3 = AddLocks(look, 3), m_lockLayout4 = AddLocks(look, 4), m_lockLayout5 = AddLocks(look, 5) };
        made.Add(chest);
        made.Add<IslandTappableObjectController>();
    });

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
