using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

public sealed partial class HammerButton
{
    private const float HammerSize = 1.5f;

    public static HammerButton AddTo(SceneObject parent, SceneObject info)
    {
        var button = parent.AddBox("Hammer").Add<HammerButton>();
        button.Build("icons/hammer", info);
        button.m_powerupInfoMessageText = "TID_BOOSTER_HAMMER_TOOLTIP";
        button.m_particlesOnHit = BoardEffect.Template("hammer_blow");
        button.m_hammerRoot = button.m_figure;

        // The arm turns around the end of the handle, which the finger holds.
        var hammer = button.m_hammerRoot.AddPart("Hammer");
        var arm = hammer.AddPart("Arm", new(0.34f, -0.05f));
        arm.AddSprite("Picture", "icons/hammer", new(0.296f * HammerSize, 0.378f * HammerSize), HammerSize);
        hammer.Add(new HammerListener { m_hammerButton = button });
        button.m_hammerAnimator = hammer.Add<Animator>().Load("hammer");
        return button;
    }
}
