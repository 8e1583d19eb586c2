using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The level is won: on to the next one, or once more.</summary>
public sealed partial class PopupLevelComplete : PopupBase
{
    private Action? m_onGoToDeco;
    private Action? m_onGoToNextLevel;

    public PopupLevelComplete UpdateModel(LevelPayout payout) => this;

    public void Open(Action onGoToDeco, Action onGoToNextLevel)
    {
        (m_onGoToDeco, m_onGoToNextLevel) = (onGoToDeco, onGoToNextLevel);
        Open();
    }

    public void OnNext() => Leave(m_onGoToNextLevel);

    public void OnGoToDeco() => Leave(m_onGoToDeco);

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
