using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Kettle, bellows and nest, with a tube in front that shows how full it is. Without a streak it stands there grey and cold.</summary>
public sealed class GlintMachine : Component
{
    /// <summary>The drawing's size, to which all places in it belong.</summary>
    private const float Drawn = 440;

    private const float RattleSeconds = 0.5f;

    private readonly List<Picture> m_desaturateList = [];

    private SceneObject m_body = null!;
    private bool m_isCold;

    public Picture Fill { get; private set; } = null!;

    /// <summary>Shown while it is full.</summary>
    public SceneObject Glow { get; private set; } = null!;

    /// <summary>Where birds come out.</summary>
    public SceneObject Nest { get; private set; } = null!;

    public bool IsCold
    {
        get => m_isCold;
        set
        {
            m_isCold = value;
            m_desaturateList.ForEach(picture => picture.IsGrey = value);
        }
    }

    public static GlintMachine AddTo(SceneObject parent, float size)
    {
        var made = parent.AddBox("Machine").Sized(size, size);
        var machine = made.Add<GlintMachine>();
        machine.Glow = made.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(size * 1.9f, size * 1.8f).Breathing(0.1f, 0.5f).Hidden().Object;
        machine.m_body = made.AddBox("Body").Sized(Drawn, Drawn).Scaled(size / Drawn);
        var kettle = machine.m_body.AddPicture("Kettle", "generator/machine").Fill();
        machine.Fill = machine.m_body.AddPicture("Fill", "generator/fill").Sized(56, 138).At(4, -45);
        machine.Fill.Fill = FillDirection.BottomToTop;
        machine.Nest = machine.m_body.AddBox("Nest").At(4, 108).Sized(0, 0);
        machine.m_desaturateList.AddRange([kettle, machine.Fill]);
        return machine;
    }

    /// <summary>Something has gone in.</summary>
    public void Rattle()
    {
        World.Tweens.Value(m_body, static () => 0, 1, RattleSeconds, passed =>
        {
            float rest = 1 - passed;
            m_body.Transform.LocalAngle = 7 * rest * MathF.Sin(passed * 26);
            m_body.Transform.SetScale(Rect.Width / Drawn * (1 + 0.09f * rest * MathF.Sin(passed * 19)));
        });
        AudioWrapper.Instance.PostEvent("generator_rattle");
    }
}
