using Plumora.Engine;

namespace Plumora.Game.LiveEvents;

/// <summary>The feast at the end of the road. Whoever has come so far plays on here, round after round.</summary>
public sealed class RaidCampaignBonusItem : CellView
{
    private RaidPlace m_place = null!;

    public static Template Template { get; } = new("BonusRaidCampaign", static made => made.Add(new RaidCampaignBonusItem { m_place = RaidPlace.AddTo(made) }), isRect: true);

    public void Populate(float cellHeight) => m_place.Show("feast", cellHeight);
}
