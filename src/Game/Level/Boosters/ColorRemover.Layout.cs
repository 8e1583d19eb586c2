using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public sealed partial class ColorRemover
{
    /// <summary>In the order of the eight plain pieces.</summary>
    private readonly List<Color> m_colorBallLights =
    [
        Color.FromHex("6FC0FF"), Color.FromHex("C78BFF"), Color.FromHex("93E879"), Color.FromHex("FFDF5A"),
        Color.FromHex("FF7B74"), Color.FromHex("FFB35C"), Color.FromHex("FFA6D4"), Color.FromHex("86F0DB"),
    ];

    private readonly List<ParticleEffect> m_lightRays = [];
    private readonly Template m_colorRemoverLaserTemplate = ColorRemoverLaser.Template;
    private Picture? m_glowSpriteRenderer;
    private Animator? m_animator;

    /// <summary>Where the beams come from.</summary>
    private Transform m_tip = null!;

    public static ColorRemover AddTo(SceneObject parent)
    {
        const float Size = 1.5f;
        var made = parent.AddPart("Remover", new Vector2(0.62f, 0.62f));
        var remover = made.Add<ColorRemover>();
        var body = made.AddPart("Body");
        var tip = body.AddPart("Tip", new Vector2(-0.42f, -0.42f));
        remover.m_tip = tip.Transform;
        remover.m_glowSpriteRenderer = tip.AddSprite("Glow", "effects/soft", default, 2.4f);
        remover.m_glowSpriteRenderer.Blend = BlendMode.Additive;
        var rays = tip.AddPart("Rays").Add<ParticleEffect>().Load("remover_rays");
        remover.m_lightRays.Add(rays);
        body.AddSprite("Brush", "icons/color_remover", default, Size);
        remover.m_animator = made.Add<Animator>().Load("colorRemover");
        return remover;
    }
}
