using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>
/// Puts the questions of the services to the player, as popups of the game. Those that the player hasn't asked for wait until no
/// level is played.
/// </summary>
public sealed class ServiceDialogs : IDialogs
{
    private readonly HashSet<string> m_hidden = [];

    public void AskTerms(string locale, string? page, Action<TermsAnswer> answered) =>
        Ask<PopupTerms, TermsAnswer>((popup, take) => popup.Open(page, take), answered, isAskedFor: false);

    public void TellErasure(string locale, DateTime scheduled, Action cancelled) =>
        Ask<PopupErasure, bool>((popup, take) => popup.Open(scheduled, () => take(true)), _ => cancelled(), isAskedFor: false, static () => Hatch.Services is { IsBeginningAnew: true });

    public void AskAdConsent(bool isOptionsDialog, Action<bool> answered) =>
        Ask<PopupAdChoice, bool>(static (popup, take) => popup.Open(take), answered, isOptionsDialog);

    public void AskPurchase(Billing.Product product, Action<PurchaseAnswer> answered) =>
        Ask<PopupPurchase, PurchaseAnswer>((popup, take) => popup.Open(product, take), answered);

    public void AskAccount(NetworkProvider network, IReadOnlyList<SocialAccount> accounts, Action<SocialAccount?> chosen) =>
        Ask<PopupSocialAccount, SocialAccount?>((popup, take) => popup.Open(accounts, take), chosen);

    public void ShowAdvert(Advert advert, Action<AdvertAnswer> ended)
    {
        m_hidden.Remove(advert.Placement);
        if (advert.Seconds > 0)
            Ask<PopupAdvert, AdvertAnswer>((popup, take) => popup.Open(advert, take), ended, isOver: () => m_hidden.Contains(advert.Placement));
        else
            PromotionPage.Show(advert);
    }

    public void HideAdvert(string placement)
    {
        m_hidden.Add(placement);
        PromotionPage.Hide(placement);
        if (PopupManager.Instance is { } popups && popups.IsPopupOpen<PopupAdvert>() && popups.GetPopup<PopupAdvert>() is { } video && video.Placement == placement)
            video.Withdraw();
    }

    private static void Ask<TPopup, TAnswer>(
        Action<TPopup, Action<TAnswer>> open, Action<TAnswer> answered, bool isAskedFor = true, Func<bool>? isOver = null) where TPopup : PopupBase
    {
        bool isAnswered = false;
        void Take(TAnswer answer)
        {
            isAnswered = true;
            answered(answer);
        }

        bool IsOver() => isAnswered || isOver?.Invoke() == true;
        void Open(TPopup popup) => open(popup, Take);
        Hatch.Services!.StartRoutine(isAskedFor ? Question.Ask<TPopup>(Open, IsOver) : Question.AskBetweenLevels<TPopup>(Open, IsOver));
    }
}
