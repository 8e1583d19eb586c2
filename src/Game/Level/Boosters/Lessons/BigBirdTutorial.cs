using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Teaches the big bird, and what to do with the one that he leaves behind.</summary>
public abstract class BigBirdTutorial : BoosterTutorial
{
    private const int Up = 2;

    protected PowerUpButton m_powerButton = null!;

    protected BigBirdTutorial() => m_tileToPointAt = new IntVec2(4, 8);

    protected override IngameBoosterButton Button => m_powerButton;

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.PlacingPowerUpCompleted, OnDropped);
    }

    /// <summary>From the button to the second bird, which waits to be launched when the last of these steps has begun.</summary>
    protected TutorialState AddDropAndLaunch(TutorialState start, Action? exit = null) =>
        AddIntroduction(start, ScreenElement.BombBoosterButton, "TID_TUTORIAL_INGAME_BOMB_1")
            .AddState(
                () =>
                {
                    AskForDrop("TID_BOOSTER_THUDRA_TOOLTIP");
                    var target = Level!.Grid!.GetTopTileObject(m_tileToPointAt);
                    HighlightSceneObject(Level.m_gridView.GetTileObjectView(target)?.Object, isSmall: true);
                },
                StopDragAnimation)
            .AddState(() =>
            {
                HighlightElement(ScreenElement.None);
                Stage?.IsBelowInterface = false;
                m_powerButton.IsInputDisabled = true;
                BlockMove = true;
                TextOnTop("TID_M3TUT18_3", tap: true);
            })
            .AddState(
                () =>
                {
                    BoardInput?.SetAllowedByTutorial(Up);
                    SetCurrentTurn(2);
                    TextOnTop("TID_M3TUT18_4");
                    BlockMove = false;
                    ShowMoveHint();
                    PrepareToEnd();
                },
                exit);

    /// <summary>He lands in full light.</summary>
    private void OnDropped()
    {
        HighlightElement(ScreenElement.None);
        StopDragAnimation();
    }

    protected void PrepareToEnd()
    {
        m_hideTutorialOnTurnStart = true;
        m_powerButton.IsInputDisabled = false;
        m_powerButton.HintOverlayEnabled = true;
    }
}
