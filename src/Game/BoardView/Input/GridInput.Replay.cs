using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Repeats what a log tells. The player's own hand waits until that is over.</summary>
public sealed partial class GridInput
{
    private bool FollowReplay()
    {
        if (GameManager.Instance?.Replay is not { HasInputsLeft: true } replay)
            return false;
        if (m_selected != null || !m_grid.HasCompletedStreakIntro || !m_grid.IsIdle || replay.GetNextPlayerInputEvent() is not { } input)
            return true;
        replay.MarkInputEventUsed();
        switch (input.playoutEvent)
        {
            case PlayoutInputEvents.UseBomb:
                LevelManager.Instance!.PlacingPowerUpCompleted(input.pos1);
                break;
            case PlayoutInputEvents.UseHammer:
                LevelManager.Instance!.PlacingHammerPowerUpCompleted(input.pos1);
                break;
            default:
                Repeat(input);
                break;
        }

        return true;
    }

    private void Repeat(PlayerInputEvent move)
    {
        HandlePressed(move.pos1);
        if (m_selected != null)
        {
            HandleDrag(move.pos2);
            HandleRelease();
        }

        // An accepted move lets go of its piece at once.
        if (m_selected != null || LevelManager.Instance is { IsPlayerMoveState: true })
            Log.Error($"GridInput :: the replayed move {move.pos1}->{move.pos2} isn't possible on this board");
    }
}
