/*
 * Chooses, whenever it is enabled, between the doubler's picture and the trophy, and enlarges the
 * shine for the doubler. With neither to show, it switches its own object off.
 */
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Tells that the league's points count double, or shows its trophy.</summary>
public sealed class DoubleScoreIcon : Component
{
    private const float ShineScale = 1.4f;

    public Sprite? m_trophy;
    public Sprite? m_double;
    public SceneObject? m_shine;
    public bool m_isShownDuringLevel = true;

    /// <summary>
    /// Null until the doubler is first shown, then the shine's scale from before any enlarging.
    /// Multiplying the current scale instead would turn 1 into 1.4 and, at the next showing, into
    /// 1.96.
    /// </summary>
    private float? m_shineSize;

    /// <summary>The picture with its shine behind it.</summary>
    public static SceneObject AddTo(SceneObject parent, float size)
    {
        var made = parent.AddBox("Double score").Sized(size, size);
        var shine = made.AddPicture("Shine", "ui/glow", Color.FromHex("FFE27A")).Sized(size * 1.5f, size * 1.5f).Object;
        // The fields are filled before Add, so that OnEnabled finds them however early it runs.
        // The component needs the Picture on the same object.
        made.AddPicture("Icon", "icons/battle_pass_token_doubler").Fill().Object
            .Add(new DoubleScoreIcon { m_double = Pictures.Get("icons/battle_pass_token_doubler"), m_shine = shine });
        return made;
    }

    protected override void OnEnabled()
    {
        bool isDouble = m_isShownDuringLevel ? GameManager.Instance is { IsDoubleScoreActiveInCurrentLevel: true } : GameConfig.IsDoubleScoreInBonusMode;
        if (!isDouble && m_trophy == null)
        {
            Object.SetActive(false);
            return;
        }

        Get<Picture>()!.Sprite = isDouble ? m_double : m_trophy;
        if (!isDouble || m_shine == null)
            return;
        // From the authored size, however often it is shown.
        m_shineSize ??= m_shine.Transform.LocalScale.X;
        m_shine.Transform.SetScale(m_shineSize.Value * ShineScale);
    }
}
