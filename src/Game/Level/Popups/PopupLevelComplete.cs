using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The level is won: on to the next one, or once more.</summary>
public sealed partial class PopupLevelComplete : PopupBase
{
    private Action? m_onNext;
    private Action? m_onAgain;

    public void Open(Action onNext, Action onAgain)
    {
        (m_onNext, m_onAgain) = (onNext, onAgain);
        Open();
    }

    public void OnNext() => Leave(m_onNext);

    public void OnAgain() => Leave(m_onAgain);

    /// <summary>The only way back from here is forward.</summary>
    public override void OnBackButtonPress()
    {
        if (IsOpened)
            OnNext();
    }

    public override void OnOverlayTapped() { }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(Celebrate());
    }

    private IEnumerator Celebrate()
    {
        while (IsOpened)
        {
            HudEffect.PlayAt("firework", LookRandom.Range(0.08f, 0.92f), LookRandom.Range(0.67f, 0.89f), "Popups");
            yield return Wait.RealSeconds(LookRandom.Range(0.35f, 0.9f));
        }
    }
}
