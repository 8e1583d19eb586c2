namespace Plumora.Game.Level;

/// <summary>Fish in chained baskets.</summary>
public sealed class Match3Tutorial_ChainedBasket() : OneTextTutorial("TID_CHAINED_BASKET_TUTORIAL");
