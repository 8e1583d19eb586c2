using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

/// <summary>An hour of lives for the party.</summary>
public sealed class PopupColorPartyJoinedReward : PopupCompetitionReward
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupColorPartyJoinedReward>(static popup => popup.Dress(
        "TID_CP_TITLE", made => made.AddText("Description", "TID_CP_GIFT", 54, Kit.Brown).Sized(840, 80).GrowingDown()));
}
