/*
 * Runs the big bird lesson and first sees to it that the player has a bird to drop. Construct
 * takes the other two boosters away, fills an empty stock, and chains the base class's drop and
 * launch steps, a last text and the state that closes the lesson and gives both boosters back.
 */
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>The big bird for players who have none: the first is a present.</summary>
public sealed class Match3Tutorial_35_intro_ingame_bomb : BigBirdTutorial
{
    public override void Construct()
    {
        m_powerButton = Hud.m_powerUpButton!;
        var (hammer, remover) = (Hud.m_hammerPowerUpButton!, Hud.m_colorRemoverPowerUpButton!);
        TakeAway(hammer, remover);
        if (Inventory.Instance is { } inventory && inventory.GetBoosterHulvar() < 1)
        {
            // First throws on an empty sequence, so the inventory must know an item of this type.
            var item = inventory.GetItemsByType(Inventory.ItemTypes.BoosterHulvar).First();
            inventory.ApplyOperation(new Inventory.OperationBuy(item, 0, 1, Inventory.ItemTypes.BirdCoin));
            // The stock has just changed, so the count on the button has to follow.
            m_powerButton.RefreshCounter();
        }

        m_powerButton.IsInputDisabled = true;
        m_hideTutorialOnTurnStart = false;

        var start = new TutorialState();
        AddDropAndLaunch(start).AddState(
            () =>
            {
                Log.Info("Bomb TUTORIAL STATE 4");
                HighlightElement(ScreenElement.None);
                Stage?.IsBelowInterface = false;
                BlockMove = true;
                TextOnTop("TID_TUTORIAL_BOMB_4", tap: true);
                PrepareToEnd();
            },
            () => SetCurrentTurn(2)).AddState(() =>
        {
            Close(immediate: false);
            GiveBack(hammer, remover);
        });
        SetCurrentState(start);
    }
}
