using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class BucketCutscene
{
    private const string Inside = "Inside";
    private const string Above = "Above";

    private static readonly Curve s_rise = new((0, 0), (0.5f, 0.78f), (1, 1));
    private static readonly Curve s_fall = new((0, 0), (0.5f, 0.22f), (1, 1));
    private static readonly Curve s_punch = new((0, 0), (0.25f, 1), (0.5f, -0.6f), (0.75f, 0.3f), (1, 0));

    /// <summary>In, a bath, out, and the water goes everywhere.</summary>
    public static Template Template { get; } = new("TubShow", static made =>
    {
        made.Add<Cutscene>();
        var initial = new TargetTransform { transform = made.AddMark("HatchlingInitial") };
        var squashed = made.AddMark("Squashed", scale: new Vector3(1.12f, 0.84f, 1));
        var bucket = made.AddGroup("Bucket Group");
        made.AddGroup("Hatchling Group")
            .Goes(0.4f, 0.25f, Part(bucket, Above), s_rise).Goes(0.65f, 0.2f, Part(bucket, Inside), s_fall)
            .Says(2.2f, 2, "SHOW_TUB")
            .Goes(5.4f, 0.2f, Part(bucket, Above), s_rise).Goes(5.6f, 0.25f, initial, s_fall);
        made.AddGroup("Skeleton Group")
            .Plays(0, "LEAP").Sounds(0.4f, "hatchling_fly")
            .Plays(1, "IDLE_LOVE", loop: true).Sounds(1.1f, "hatchling_idlelove")
            .Plays(5, "LEAP").Sounds(5.4f, "hatchling_fly")
            .Plays(6.1f, "SHAKE_WATER_OUT", 1.4f).Bursts(6.3f, "tub_drops", new Vector3(0, 0.6f, -0.1f));
        made.AddGroup("Bucket Sprite Group")
            .Scales(0.83f, 0.6f, squashed, s_punch).Sounds(0.83f, "toy_splash").Bursts(0.83f, "tub_splash", new Vector3(0, 1.25f, -0.1f))
            .Scales(5.4f, 0.6f, squashed, s_punch).Bursts(5.45f, "tub_drops", new Vector3(0, 1.3f, -0.1f));
    });

    internal static void Build(SceneObject made, RoomToy toy)
    {
        var tub = new SceneObject("Tub", made);
        tub.AddPart("Back", toy.Art("tub_back"), new Vector3(0, 0.95f, 0.3f));
        tub.AddPart("Front", toy.Art("tub_front"), new Vector3(0, 0.6f, -0.2f));
        made.AddMark(Inside, new Vector3(0, 0.7f, 0));
        made.AddMark(Above, new Vector3(0, 1.9f, 0));
        made.AddBody(new Vector3(0, 0.6f, 0.1f), new Vector3(1.8f, 1.2f, 0.9f));
        made.AddActivityPoint(new Vector3(-1.4f, 0, -0.3f));
        made.Add(new BucketCutscene { m_template = Template, m_bucket = tub });
    }

    private static TargetTransform Part(ActorGroup group, string name) => new() { actorTrackGroup = group, actorChildName = name };
}
