using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How a piggy bank works.</summary>
public sealed class PopupPiggyBankFTUE : PopupExplanation
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPiggyBankFTUE>(static popup => popup.Dress(
        "TID_PIGGYBANK_TITLE", ("piggybank/button", "TID_PIGGYBANK_FEED"), ("piggybank/piggybank_progress_broken", "TID_PIGGYBANK_MARKS"), ("piggybank/egg", "TID_PIGGYBANK_EGG")));
}
