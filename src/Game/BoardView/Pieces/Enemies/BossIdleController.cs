/*
 * Loops the idle animation on track 0 after the current animation completes, checking every 0.2 s;
 * an empty track counts as done. Other controllers reach it through the view's OnStartIdle slot.
 */
using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Goes back to breathing once what plays has played out. Add it last: it also starts the boss's appearance.</summary>
public sealed class BossIdleController : PieceController
{
    private const float Pause = 0.2f;

    public string m_animLoopIdle = "";

    private bool m_entertedStartIdle;

    public void StartIdle() => StartRoutine(IE_StartIdle());

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStartIdle = StartIdle;
        // Comes after the slot is set, since an appearing enemy may call OnStartIdle.
        view.StartAppear();
    }

    protected override void OnViewMissing() => Log.Error("BossIdleController :: tileObjectView is missing");

    private IEnumerator IE_StartIdle()
    {
        // Calls made while one routine waits are dropped; the finally block opens the way again.
        if (m_entertedStartIdle)
            yield break;
        m_entertedStartIdle = true;
        try
        {
            var figure = Animation!;
            while (figure.GetCurrent(0) is { IsComplete: false })
                yield return Wait.Seconds(Pause);
            figure.ClearCompletedHandlers();
            figure.SetAnimation(0, m_animLoopIdle, true);
        }
        finally
        {
            m_entertedStartIdle = false;
        }
    }
}
