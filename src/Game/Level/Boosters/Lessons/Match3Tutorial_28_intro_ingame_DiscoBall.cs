/*
 * Teaches the colour remover as a chain of tutorial states. Construct takes the big bird and the
 * hammer away, queues the introduction, the request to drop, two texts and a closing state, and
 * then enters the first. The closing state gives both boosters back. Apart from that chain,
 * OnCreate connects the remover's start event, which stops the finger's drag animation by way of a
 * second event.
 */
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>The colour remover.</summary>
public sealed class Match3Tutorial_28_intro_ingame_DiscoBall : BoosterTutorial
{
    /// <summary>
    /// Null until Construct assigns it, so Button must not be read before then.
    /// </summary>
    private ColorRemoverButton m_ColorRemoverPowerUpButton = null!;

    protected override IngameBoosterButton Button => m_ColorRemoverPowerUpButton;

    /// <summary>Its beams need the room in which the finger slides.</summary>
    public void OnColorRemoverUsed() => EventManager.SendSimpleEvent(Events.RunTutorialStateSpecialFunctionality);

    public override void Construct()
    {
        m_ColorRemoverPowerUpButton = Hud.m_colorRemoverPowerUpButton!;
        var (bird, hammer) = (Hud.m_powerUpButton!, Hud.m_hammerPowerUpButton!);
        TakeAway(bird, hammer);
        m_ColorRemoverPowerUpButton.IsInputDisabled = true;
        m_hideTutorialOnTurnStart = false;

        var start = new TutorialState();
        AddIntroduction(start, ScreenElement.ColorRemoverBoosterButton, "TID_TUTORIAL_COLOR_REMOVER_1", static () =>
            {
                Log.Info("ColorRemover TUTORIAL STATE 0");
                GameProgress.Instance?.SetColorRemoverUnlockParticlesShown();
            })
            .AddState(
                () =>
                {
                    Log.Info("ColorREMOVER TUTORIAL STATE 1");
                    AskForDrop("TID_TUTORIAL_COLOR_REMOVER_2");
                },
                StopDragAnimation)
            .AddState(() => Tell(2, "TID_TUTORIAL_COLOR_REMOVER_3"))
            .AddState(() => Tell(3, "TID_TUTORIAL_COLOR_REMOVER_4"))
            .AddState(() =>
            {
                Close(immediate: false);
                GiveBack(bird, hammer);
            });
        SetCurrentState(start);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.ColorRemoverStarted, OnColorRemoverUsed);
    }

    protected override void OnRunTutorialStateSpecialFunctionality() => StopDragAnimation();

    /// <summary>
    /// Serves two states in a row. The second call brings a new text and a new number for the log;
    /// the flags and button settings it writes are the ones that the first call has already
    /// written.
    /// </summary>
    private void Tell(int step, string textId)
    {
        Log.Info($"ColorRemover TUTORIAL STATE {step}");
        HighlightElement(ScreenElement.None);
        Stage?.IsBelowInterface = false;
        BlockMove = true;
        TextOnTop(textId, tap: true);
        m_hideTutorialOnTurnStart = true;
        m_ColorRemoverPowerUpButton.IsInputDisabled = false;
        m_ColorRemoverPowerUpButton.HintOverlayEnabled = true;
    }
}
