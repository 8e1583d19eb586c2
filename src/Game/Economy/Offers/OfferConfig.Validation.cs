using System.Text;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>What authors of offers are told. The game takes offers as they are.</summary>
public sealed partial class OfferConfig
{
    private string m_validationMessage = "";

    /// <summary>Names the first thing that is wrong.</summary>
    public ValidationResult Validate(params object[] dependencies)
    {
        m_validationMessage = FindFault() ?? (m_authoredDataOnly ? "\"Authored data only\" is on: it serves only to try offers out" : "");
        return new ValidationResult(m_validationMessage.Length == 0, m_validationMessage);
    }

    private string? FindFault()
    {
        var seen = new HashSet<string>();
        foreach (var offer in m_data)
        {
            string fault = offer.uniqueOfferId + " offer failed validation. Reason: ";
            if (!offer.IsValid(out string reason))
                return fault + reason;
            if (!offer.ChildOfferValid(m_data, out _))
                return fault + "Child offers are INVALID!";
            if (!seen.Add(offer.uniqueOfferId!))
                return offer.uniqueOfferId + " has duplicate entries defined";
        }

        return null;
    }

    public sealed partial class OfferData
    {
        private const string Line = "--------------------------------------\n";

        public bool IsValid(out string reason)
        {
            reason = FindFault() ?? "";
            if (reason.Length == 0)
                return true;
            Log.Error($"OfferConfig :: {uniqueOfferId}: {reason}");
            return false;
        }

        /// <summary>The report lists everything that is wrong with the steps of a chain.</summary>
        public bool ChildOfferValid(OfferData[]? offers, out string report)
        {
            report = "";
            if (offerType != OfferType.StepUpOffer)
                report = "valid";
            else if (childOffers is not { Count: > 0 } steps)
                report = "List child offers can NOT be empty!";
            else
                report = Report(offers, steps);
            return report is "" or "valid";
        }

        private static string Report(OfferData[]? offers, List<string> steps)
        {
            List<string> missing = [], chains = [], repeated = [];
            for (int i = 0; i < steps.Count; i++)
            {
                string place = $"{steps[i]} - index: {i}";
                if (GetOfferData(offers, steps[i]) is not { } step)
                {
                    missing.Add(place);
                    continue;
                }

                if (step.offerType == OfferType.StepUpOffer)
                    chains.Add(place);
                var places = Enumerable.Range(0, steps.Count).Where(other => steps[other] == steps[i]).ToList();
                if (places.Count > 1 && places[0] == i)
                    repeated.Add($"{steps[i]} - index: {string.Join(',', places)}");
            }

            var report = new StringBuilder();
            if (missing.Count > 0)
                report.Append(Line + "Error! These offers are NOT found in the database: \n\n").AppendJoin('\n', missing);
            if (chains.Count > 0)
                report.Append("\n\n" + Line + "Error! Can NOT set a StepUpOffer as a child offer: \n\n").AppendJoin('\n', chains);
            if (repeated.Count > 0)
                report.Append("\n\n" + Line + "Error! Can NOT have duplicated offers in the child offer list: \n\n").Append(string.Concat(repeated.Select(static entry => entry + "\n")));
            return report.ToString();
        }

        private string? FindFault()
        {
            if (string.IsNullOrEmpty(uniqueOfferId) || string.IsNullOrEmpty(productId) || string.IsNullOrEmpty(referenceProductId))
                return "You need to define uniqueOfferId, productId and referenceProductId";
            if (offerDurationInSeconds < 0)
                return "Offer duration can't be negative";
            if (minimumLevelCompleted < 0)
                return "Minimum saga level completed can't be negative";
            return triggerPoint switch
            {
                TriggerPoint.CompleteSpecificLevel when specificLevelIndex < 0 => "Specific level index completed can't be negative",
                TriggerPoint.CompleteSpecificLevelName when string.IsNullOrEmpty(specificLevelName) => "You need to specify level name",
                TriggerPoint.LevelsFailed when levelFailThreshold < 0 => "Level fails threshold can't be negative",
                TriggerPoint.GemThresholdReached when gemThreshold < 0 => "Gem threshold can't be negative",
                _ => null,
            };
        }
    }
}
