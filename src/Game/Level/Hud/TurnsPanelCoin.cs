using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>A move that was left over: it jumps out of the counter to the middle of the screen and falls.</summary>
public sealed class TurnsPanelCoin : Component
{
    private const float SecondsToFall = 2;

    // Coins that hang in the air would hide the birds that appear behind them.
    private const float Weight = 2.4f;

    private Vector3 m_speed;
    private bool m_isFalling;

    public float m_flyTime = 0.5f;

    public static Template Template { get; } = new("Coin", static made =>
    {
        made.Add(new DrawLayer { Layer = "Interface", Order = 8 });
        made.Add(new Picture { Sprite = Pictures.Get("icons/coin") });
        made.Add<TurnsPanelCoin>();
    });

    protected override void OnFirstRun()
    {
        HudEffect.Play("turn_spent", Transform.Position);
        Object.Move(new Vector3(LookRandom.Range(-0.5f, 0.5f), LookRandom.Range(-0.5f, 0.5f), 0), m_flyTime).SetEase(Ease.OutQuad)
            .OnComplete(Fall);
    }

    protected override void Tick()
    {
        if (!m_isFalling)
            return;
        m_speed += World.Bodies.Gravity * Weight * World.Time.Delta;
        Transform.Position += m_speed * World.Time.Delta;
        Transform.LocalAngle += m_speed.X * World.Time.Delta * 90;
    }

    private void Fall()
    {
        m_isFalling = true;
        m_speed = new Vector3(LookRandom.Range(-6f, 6f), LookRandom.Range(4f, 9f), 0);
        Object.Delay(SecondsToFall, Object.Remove);
    }
}
