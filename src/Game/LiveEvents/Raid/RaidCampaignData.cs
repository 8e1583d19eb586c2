namespace Plumora.Game.LiveEvents;

/// <summary>One cell of the raid's map: a camp, or the feast behind the last one.</summary>
public sealed record RaidCampaignData(int raidCampaignIndex, bool bonusRaidCampaign = false);
