using Lumet;

namespace Plumora.Game.Services;

/// <summary>The player looks at each question and doesn't answer.</summary>
internal sealed class HeldDialogs : IDialogs
{
    /// <summary>For a test that does.</summary>
    public Action<bool>? Answered { get; private set; }

    public Action<SocialAccount?>? Chosen { get; private set; }

    public int ErasuresTold { get; private set; }

    public void AskTerms(string locale, string? page, Action<TermsAnswer> answered) { }

    public void TellErasure(string locale, DateTime scheduled, Action cancelled) => ErasuresTold++;

    public void AskAdConsent(bool isOptionsDialog, Action<bool> answered) => Answered = answered;

    public void AskPurchase(Billing.Product product, Action<PurchaseAnswer> answered) { }

    public void ShowAdvert(Advert advert, Action<AdvertAnswer> ended) { }

    public void HideAdvert(string placement) { }

    public void AskAccount(NetworkProvider network, IReadOnlyList<SocialAccount> accounts, Action<SocialAccount?> chosen) => Chosen = chosen;
}
