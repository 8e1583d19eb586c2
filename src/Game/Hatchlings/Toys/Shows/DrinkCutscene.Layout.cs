using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed partial class DrinkCutscene
{
    private static readonly Curve s_sips = new((0, 0), (0.15f, 1), (0.3f, 0), (0.45f, 1), (0.6f, 0), (0.75f, 1), (1, 0));

    /// <summary>A long sip, and its price.</summary>
    public static Template Template { get; } = new("DrinkShow", static made =>
    {
        made.Add<Cutscene>();
        var thin = made.AddMark("Thin", scale: new Vector3(0.8f, 1.04f, 1));
        made.AddGroup("Straw Group")
            .Turns(0.1f, 0.35f, made.AddMark("Beak", angle: 48))
            .Scales(0.5f, 2.2f, thin, s_sips).Sounds(0.5f, "toy_slurp")
            .Turns(2.8f, 0.35f, made.AddMark("Rest"));
        made.AddGroup("Hatchling Group")
            .Plays(0, "EATING_FRUIT", 2.7f, isBelow: true)
            .Plays(2.8f, "IDLE_SCARED", 1.4f, isBelow: true).Says(2.9f, 1.8f, "SHOW_DRINK").Sounds(2.8f, "hatchling_idlescared")
            .Plays(4.2f, "CHEER", 1.2f, isBelow: true).Sounds(4.2f, "hatchling_cheer");
    });

    private static readonly Vector3 s_strawPlace = new(0.1f, 0.66f, -0.05f);

    internal static void Build(SceneObject made, RoomToy toy)
    {
        made.AddPart("Nut", toy.Art("nut"));
        var straw = made.AddPart("Straw", "toys/straw", s_strawPlace);
        made.AddBody(new Vector3(0, 0.5f, 0), new Vector3(1.2f, 1, 0.7f));
        made.AddActivityPoint(new Vector3(-1.05f, 0, -0.2f));
        made.Add(new DrinkCutscene { m_template = Template, m_straw = straw.Object, m_audioEventOnInteraction = "hatchling_idleactivity" });
    }
}
