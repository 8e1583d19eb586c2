using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>For testers.</summary>
public sealed partial class OfferConfig
{
    private const int LineHeight = 30;
    private const int FewestLines = 15;

    public static void ResetAllOffers() => Instance?.Stored.Reset();

    public static void TimeoutAllOffers()
    {
        foreach (var offer in Instance?.Stored.Running.Values.OfType<OfferData>().ToList() ?? [])
            Instance!.OnOfferTimedOutV2(offer);
    }

    /// <summary>Whether it runs or not.</summary>
    public static void DebugShowOffer(OfferData offer)
    {
        if (PopupManager.Instance?.GetPopup<PopupSpecialOffer>() is not { } popup)
            return;
        popup.m_openingReason = "debug_open_popup";
        popup.CurrentOfferID = offer.uniqueOfferId;
        popup.DebugOpen();
    }

    /// <summary>What every offer is up to.</summary>
    public string GetDebug()
    {
        var triggered = FindTriggered().Select(GetDebugOfferString);
        return Section("ACTIVE OFFERS ON LUMET", "No active offer", m_availableOffers.Select(id => GetOfferData(id) is { } offer ? GetDebugOfferString(offer) : id + " - Invalid Data!"))
            + Section("OFFERS COOLDOWN", "No offer cooldown", Stored.Cooldowns.Keys.ToList().Select(GetOfferData).OfType<OfferData>().Select(DescribeRest))
            + Section("TRIGGERED OFFERS", "No triggered offer", triggered)
            + Section("CACHED OFFERS", "No cached offer", (GetCacheOffer() ?? []).Select(GetDebugOfferString));
    }

    public int GetDebugPanelHeight() =>
        LineHeight * Math.Max(FewestLines, 2 * m_availableOffers.Count + 5 + (GetCacheOffer()?.Count ?? 0) + Stored.Triggered.Count);

    private static string Section(string title, string nothing, IEnumerable<string> lines)
    {
        string text = string.Join('\n', lines);
        return $"==={title}===\n{(text.Length > 0 ? text : nothing)}\n\n";
    }

    private static string GetDebugOfferString(OfferData offer) =>
        $"{offer.uniqueOfferId} - MinLv:{offer.minimumLevelCompleted} - {offer.triggerPoint}{{{GetTriggerTypeRequirementParams(offer)}}} - Prio:{offer.priority}";

    private static string GetTriggerTypeRequirementParams(OfferData offer) =>
        GetOfferAnalyticData(offer)["trigger_value"] is var value && value == "-1" ? "$" : value;

    private string DescribeRest(OfferData offer)
    {
        // Asking may forget it, so the time comes first.
        var left = TimeSpan.FromSeconds(Math.Max(0, GetOfferCooldownTime(offer) - Now));
        bool rests = CheckOfferCooldownV2(offer);
        return $"{offer.uniqueOfferId} - Cooldown: {rests} - {(rests ? TimeUtils.TimeLeftToString(left) : "..")}";
    }
}
