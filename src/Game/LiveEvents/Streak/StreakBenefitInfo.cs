/*
 * Holds what one step gives to a level; its text form fills the popup's debug list.
 */
using Plumora.Game.Player;

namespace srv;

public class StreakBenefitInfo
{
    public int scoreBonus;
    public int extraMoves;
    public Inventory.ItemTypes[] boosters = [];
    public string outfitId = "";

    public override string ToString() => $"S: {scoreBonus} T: {extraMoves} B: {string.Concat(boosters.Select(booster => booster + ","))}";
}
