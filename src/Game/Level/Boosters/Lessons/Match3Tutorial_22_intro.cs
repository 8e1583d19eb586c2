/*
 * Builds the big bird lesson in which the hammer is dimmed and both buttons start deaf to input.
 * The base class's drop and launch steps come first, then a state that closes the lesson and gives
 * the hammer back.
 */
namespace Plumora.Game.Level;

/// <summary>The big bird, while the hammer rests.</summary>
public sealed class Match3Tutorial_22_intro : BigBirdTutorial
{
    public override void Construct()
    {
        m_powerButton = Hud.m_powerUpButton!;
        var hammer = Hud.m_hammerPowerUpButton!;
        hammer.DimDontLock();
        hammer.IsInputDisabled = m_powerButton.IsInputDisabled = true;
        m_hideTutorialOnTurnStart = false;

        var start = new TutorialState();
        AddDropAndLaunch(start, () => SetCurrentTurn(2)).AddState(() =>
        {
            Close(immediate: false);
            GiveBack(hammer);
        });
        SetCurrentState(start);
    }
}
