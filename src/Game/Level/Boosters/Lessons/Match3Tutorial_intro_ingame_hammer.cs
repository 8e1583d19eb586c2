/*
 * Teaches the hammer as a chain of tutorial states, from the introduction and the request to drop
 * to a closing state that gives the other two boosters back. Two events push the chain on through
 * Advance: the hammer's landing, one frame late, and a click anywhere on the screen.
 */
using System.Collections;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class Match3Tutorial_intro_ingame_hammer : BoosterTutorial
{
    private HammerButton m_hammerPowerUpButton = null!;

    protected override IngameBoosterButton Button => m_hammerPowerUpButton;

    public override void Construct()
    {
        m_hammerPowerUpButton = Hud.m_hammerPowerUpButton!;
        var (bird, remover) = (Hud.m_powerUpButton!, Hud.m_colorRemoverPowerUpButton!);
        TakeAway(bird, remover);
        EventManager.ConnectFor(this, Events.HammerLanded, OnHammerLanded);
        m_hammerPowerUpButton.IsInputDisabled = true;
        m_hideTutorialOnTurnStart = false;

        var start = new TutorialState();
        AddIntroduction(start, ScreenElement.HammerBoosterButton, "TID_TUTORIAL_HAMMER_1v2")
            .AddState(() => AskForDrop("TID_TUTORIAL_HAMMER_2"))
            .AddState(() =>
            {
                HighlightElement(ScreenElement.None);
                Stage?.IsBelowInterface = false;
                m_hammerPowerUpButton.IsInputDisabled = false;
                m_hammerPowerUpButton.HintOverlayEnabled = true;
                TextOnTop("TID_TUTORIAL_HAMMER_3v2", tap: true);
                StopDragAnimation();
            })
            .AddState(() => EventManager.ConnectFor(this, Events.ClickAnywhereOnScreen, OnClickedAnywhere))
            .AddState(() =>
            {
                Close(immediate: true);
                GiveBack(bird, remover);
            });
        SetCurrentState(start);
    }

    /// <summary>The camera and the board hear of it first.</summary>
    public void OnHammerLanded() => StartRoutine(AdvanceAfterFrame());

    public void OnClickedAnywhere() => Advance();

    /// <summary>
    /// The bare yield gives control back once, so Advance runs when the routine is resumed and not
    /// in the middle of the landing event.
    /// </summary>
    private IEnumerator AdvanceAfterFrame()
    {
        yield return null;
        Advance();
    }
}
