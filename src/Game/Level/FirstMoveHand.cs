/*
 * Plays a looping hand over the board that acts out the suggested swipe. Each Tick asks for a
 * suggestion, counts how long one has been on offer without a touch, and past the waiting time
 * lets Swipe pose the hand from the time within the round.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Shows a newcomer in the first level how to swipe, without a word, until the first moves are made.</summary>
public sealed class FirstMoveHand : Component
{
    private const int TurnsToLearn = 2;
    private const float Patience = 1;
    /// <summary>
    /// The hand has faded out by 1.6 seconds, which leaves a pause of 0.3 before the next round.
    /// </summary>
    private const float RoundSeconds = 1.9f;

    /// <summary>From the tip of the finger to the picture's middle.</summary>
    private static readonly Vector3 s_fingertip = new(0.1f, -0.62f, 0);

    private Picture m_hand = null!;
    private float m_waited;

    /// <summary>
    /// Null unless the first level is waiting for one of its first two moves, with the board at
    /// rest and no overlay open.
    /// </summary>
    private static Match? Suggestion =>
        GameManager.Instance is { m_currentLevelIndex: 0 }
        && LevelManager.Instance is { IsPlayerMoveState: true, TurnCounter: < TurnsToLearn, m_gridView: { IsIdle: true, HasCompletedStreakIntro: true } } level
        && PopupManager.Instance is not { IsAnyOverlayOpen: true }
            ? level.m_gameLogic?.Suggestion
            : null;

    protected override void OnCreate()
    {
        var hand = new SceneObject("Hand", Object);
        hand.Add(new DrawLayer { Layer = "Interface", Order = 5 });
        m_hand = hand.Add(new Picture { Sprite = Pictures.Get("icons/hand"), Opacity = 0 });
    }

    protected override void Tick()
    {
        var move = World.Input.IsHeld ? null : Suggestion;
        // A touch or a lost suggestion starts the wait afresh. It also means that move can't be
        // null once the wait is over.
        m_waited = move == null ? 0 : m_waited + World.Time.Delta;
        if (m_waited <= Patience)
        {
            m_hand.Opacity = 0;
            return;
        }

        Swipe(move!, (m_waited - Patience) % RoundSeconds);
    }

    /// <summary>Comes, presses, drags, lifts and goes.</summary>
    private void Swipe(Match move, float time)
    {
        var board = LevelManager.Instance!.m_gridView;
        var from = board.GetTilePosition(move.SwitchFirstX, move.SwitchFirstY, 0);
        var to = board.GetTilePosition(move.SwitchSecondX, move.SwitchSecondY, 0);
        // Rises to 1 between 0.25 and 0.4 seconds and falls back between 1.15 and 1.3, which
        // shrinks the hand from 1.75 to 1.45 while it drags.
        float press = Share(time, 0.25f, 0.4f) - Share(time, 1.15f, 1.3f);
        float way = Eases.Evaluate(Ease.InOutCubic, Share(time, 0.45f, 1.05f));
        float scale = 1.75f - 0.3f * press;
        m_hand.Opacity = Share(time, 0, 0.2f) - Share(time, 1.3f, 1.6f);
        m_hand.Transform.SetScale(scale);
        // The offset grows with the scale, so that the fingertip stays on its spot while the hand
        // shrinks.
        m_hand.Transform.Position = (Vector3.Lerp(from, to, way) + s_fingertip * scale * 0.7f) with { Z = 0 };
    }

    /// <summary>
    /// How far time has come from one moment to the other: 0.325 between 0.25 and 0.4 gives 0.5,
    /// and times outside give 0 or 1.
    /// </summary>
    private static float Share(float time, float from, float to) => Math.Clamp((time - from) / (to - from), 0, 1);
}
