using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Quests;

public sealed partial class EventIslandHatchling
{
    private const float Size = 0.84f;

    public static Template Template { get; } = new("Quest hatchling", static made =>
    {
        var fall = new SceneObject("Fall", made);
        var look = new SceneObject("Skeleton", fall);
        look.Transform.LocalAngles = new Vector3(QuestScenery.LookDown, 0, 0);
        look.Transform.SetScale(Size);
        made.Add(new EventIslandHatchling
        {
            m_animator = made.Add<Animator>().Load("questHatchling"),
            m_skeletonAnimation = look.Add<Figure>().Load(SkeletonCustomSkin.Rig),
        });
    });
}
