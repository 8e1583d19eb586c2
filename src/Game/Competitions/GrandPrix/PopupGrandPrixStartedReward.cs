using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>An hour of lives for the race.</summary>
public sealed class PopupGrandPrixStartedReward : PopupCompetitionReward
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGrandPrixStartedReward>(static popup => popup.Dress(
        "TID_SME_GP_TITLE", made => made.AddText("Description", "TID_SME_GP_GIFT", 54, Kit.Brown).Sized(840, 80).GrowingDown()));
}
