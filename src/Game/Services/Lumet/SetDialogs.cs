namespace Lumet;

/// <summary>Answers every question at once, as it was set to.</summary>
public sealed class SetDialogs : IDialogs
{
    public TermsAnswer Terms { get; set; } = TermsAnswer.Accept;
    public bool AdConsent { get; set; }
    public PurchaseAnswer Purchase { get; set; } = PurchaseAnswer.Buy;
    public AdvertAnswer Advert { get; set; } = AdvertAnswer.Done;

    /// <summary>Which of the accounts is chosen; none for -1.</summary>
    public int Account { get; set; }

    /// <summary>What was asked, by the names of the operations.</summary>
    public List<string> Asked { get; } = [];

    public void AskTerms(string locale, string? page, Action<TermsAnswer> answered) => Answer(nameof(AskTerms), answered, Terms);

    public void TellErasure(string locale, DateTime scheduled, Action cancelled)
    {
        Asked.Add(nameof(TellErasure));
        cancelled();
    }

    public void AskAdConsent(bool isOptionsDialog, Action<bool> answered) => Answer(nameof(AskAdConsent), answered, AdConsent);

    public void AskPurchase(Billing.Product product, Action<PurchaseAnswer> answered) => Answer(nameof(AskPurchase), answered, Purchase);

    /// <summary>Pages stay until they are hidden.</summary>
    public void ShowAdvert(Advert advert, Action<AdvertAnswer> ended)
    {
        if (advert.Seconds > 0)
            Answer(nameof(ShowAdvert), ended, Advert);
        else
            Asked.Add(nameof(ShowAdvert));
    }

    public void HideAdvert(string placement) => Asked.Add(nameof(HideAdvert));

    public void AskAccount(NetworkProvider network, IReadOnlyList<SocialAccount> accounts, Action<SocialAccount?> chosen) =>
        Answer(nameof(AskAccount), chosen, accounts.ElementAtOrDefault(Account));

    private void Answer<T>(string question, Action<T> answered, T answer)
    {
        Asked.Add(question);
        answered(answer);
    }
}
