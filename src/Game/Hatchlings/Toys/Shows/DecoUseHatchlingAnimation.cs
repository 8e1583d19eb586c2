using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>The hatchling that uses it plays an animation some number of times.</summary>
public sealed partial class DecoUseHatchlingAnimation : DecorationShow
{
    public string m_animation = "";
    public int m_loopCount;

    private Routine? m_coro;

    protected override void StartShow(HatchlingBT hatchling)
    {
        m_coro?.Stop();
        m_coro = StartRoutine(StartCutscene(hatchling));
    }

    protected override void Break()
    {
        m_coro?.Stop();
        m_coro = null;
        m_deco.AllowDragging = true;
    }

    protected override void HandleAbort()
    {
        Break();
        Complete();
    }

    private IEnumerator StartCutscene(HatchlingBT hatchling)
    {
        if (m_animation.Length > 0 && m_loopCount > 0)
        {
            m_deco.AllowDragging = false;
            for (int i = 0; i < m_loopCount && m_deco.IsAlive && hatchling.IsAlive; i++)
            {
                if (hatchling.SkelAnim.PlayWithLaugh(m_animation, loop: false) is { } entry)
                    yield return Wait.Until(() => entry.IsComplete || entry.IsEnded);
            }

            m_deco.AllowDragging = true;
        }

        m_coro = null;
        Complete();
    }
}
