using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingBT
{
    private const float Radius = 0.48f;
    private const float Size = 1.2f;
    private const float Height = 1.15f * Size;

    private SkeletonCustomSkin m_customSkin = null!;

    /// <summary>Somebody who lives in a room; whoever makes one tells it who it is.</summary>
    public static Template Template { get; } = new("Hatchling", static made =>
    {
        made.Tag = RoomTags.Hatchling;
        made.Layer = RoomLayers.Hatchling;
        var skeleton = new SceneObject("Skeleton", made);
        skeleton.Transform.SetScale(Size);
        var head = new SceneObject("Speech", made);
        head.Transform.LocalPosition = new Vector3(0, Height, 0);
        made.Add(new HatchlingBT
        {
            m_skelOffset = skeleton,
            m_skelAnim = skeleton.Add<Figure>(),
            m_customSkin = made.Add<SkeletonCustomSkin>(),
            m_speechOffset = head,
        });
        made.Add<PlayBallSubTree>();
        made.Add<CollectItemsSubTree>();
        made.Add<SpeechDialogueSubTree>();
        made.Add<UserClickDecoSubTree>();
        made.Add<UserPointsToGoSubTree>();
        made.Add(new Walker { Radius = Radius, Speed = 1.8f, Acceleration = 12, ArrivalDistance = 0.2f });
        made.Add<SimStuckHandler>();
        made.Add(new Body { IsKinematic = true });
        made.Add(new SphereCollider { Radius = Radius, Center = new Vector3(0, Radius, 0) });
    });
}
