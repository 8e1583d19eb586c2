using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Tells what outfits earn in a level.</summary>
public sealed partial class PopupOutfitBonusInfo : PopupBase
{
    /// <summary>Unless forced, it comes once a day at most.</summary>
    public void Open(bool force) { }
}
