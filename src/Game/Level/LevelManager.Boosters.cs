using Plumora.Board;
using Plumora.Game.BoardView;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>What comes onto the board by another way than a move, and the hints.</summary>
public sealed partial class LevelManager
{
    private const int MostHeroesFromTurns = 11;

    public bool IsSuggestionActive { get; private set; }

    /// <summary>The level has gone on long enough for the player to be told what would win it.</summary>
    public bool AreHintsDue => GameConfig.ShowHintAfterTurn >= 0 && TurnCounter >= GameConfig.ShowHintAfterTurn
        || PopupManager.Instance is { DebugPanelIsAlwaysShowHints: true };

    /// <summary>The big bird was dropped onto this cell.</summary>
    public void PlacingPowerUpCompleted(IntVec2 tile)
    {
        UseBooster(tile, Inventory.ItemTypes.BoosterHulvar, "BOMB ", PlayoutInputEvents.UseBomb, Events.PlacingPowerUpCompleted, m_gameLogic!.UsePowerUp);
        NumberOfBombsUsed++;
        TriggerLevelStart();
    }

    public void PlacingHammerPowerUpCompleted(IntVec2 tile)
    {
        UseBooster(tile, Inventory.ItemTypes.BoosterHammer, "HAMMER ", PlayoutInputEvents.UseHammer, Events.PlacingHammerPowerUpCompleted, m_gameLogic!.UseHammerPowerUp);
        NumberOfHammersUsed++;
        TriggerLevelStart();
    }

    /// <summary>It alone doesn't begin the attempt.</summary>
    public void PlacingColorRemoverPowerUpCompleted(IntVec2 tile)
    {
        UseBooster(tile, Inventory.ItemTypes.BoosterColorRemover, "COLOR_REMOVER ", PlayoutInputEvents.UseColorRemover, Events.PlacingColorRemoverPowerUpCompleted, m_gameLogic!.UseColorRemoverPowerUp);
        NumberOfColorRemoversUsed++;
    }

    /// <summary>Makes the moves left at the end into heroes on the board, and answers them.</summary>
    public List<TileObject> ConvertTurnsIntoHeroes(int numExtraTurns)
    {
        m_areTurnsConverted = true;
        var heroes = new List<TileObject.Type>();
        for (int turn = 1; turn <= numExtraTurns && heroes.Count < MostHeroesFromTurns; turn += 2)
            heroes.Add(turn < 6 ? TileObject.Type.Hero1 : turn < 12 ? TileObject.Type.Hero3 : TileObject.Type.Hero2);
        var placed = heroes.Count > 0 ? m_gameLogic!.ApplyExtraPowerUps(heroes, true, false) : [];
        m_gridView.ConvertTurnsIntoHeroes();
        return placed;
    }

    public void AddExtraTurnsFromExtraMovesTileObject(int turns)
    {
        Log.Info("LevelManager AddExtraTurns amountOfTurns == " + turns);
        m_gameLogic?.AddExtraTurnsFromExtraMovesTileObject(turns);
    }

    /// <summary>Shows or hides the move that the rules suggest, and a booster that would win the level.</summary>
    public void SetSuggestionActive(bool isActive)
    {
        if (PopupManager.Instance?.DebugPanelIsAutoInput ?? false)
            return;
        if (!isActive)
            m_gridView.ForEachTileObject(static (_, view) => view.SetSuggestionActive(false));
        for (int i = 0; isActive && m_gameLogic?.Suggestion is { } suggestion && i < suggestion.ObjectCount; i++)
            m_gridView.GetTileObjectView(suggestion.GetObject(i))?.SetSuggestionActive(true);
        IsSuggestionActive = isActive;
        SuggestBoosters();
    }

    /// <summary>Tokens of a board that is given up don't fly to the player.</summary>
    public void PreventTokenClaimAnimations() =>
        m_gridView.ForEachTileObject(static (_, view) => view.PreventTokenClaimAnimations());

    private void SuggestBoosters()
    {
        var hud = GameHUD.Instance;
        hud?.m_hammerPowerUpButton?.SetSuggestion(
            IsBoosterHintDue(Inventory.ItemTypes.BoosterHammer) && m_gameLogic!.CanCompleteLevelWithHammer());
        hud?.m_colorRemoverPowerUpButton?.SetSuggestion(
            IsBoosterHintDue(Inventory.ItemTypes.BoosterColorRemover) && m_gameLogic!.CanCompleteLevelWithColorRemover() != TileObject.Type.Empty);
    }

    private bool IsBoosterHintDue(Inventory.ItemTypes type) =>
        IsSuggestionActive && m_gameLogic != null
        && Game.m_currentLevelIndex >= GameConfig.GetBoosterUnlockLevelIndex(type)
        && AreHintsDue;

    private void UseBooster(IntVec2 tile, Inventory.ItemTypes type, string name, PlayoutInputEvents kind, Events landed, Action<IntVec2> use)
    {
        if (Game.Road.IsBooked)
            LevelAnalytics.UsedBooster(type, tile);
        use(tile);
        EventManager.SendSimpleEvent(landed);
        m_fsm.ProcessEvent(Events.AnimationComplete);
        EventManager.SendEvent(new PlayerInputEvent { name = name, descr = tile.ToString(), pos1 = tile, pos2 = tile, playoutEvent = kind });
    }
}
