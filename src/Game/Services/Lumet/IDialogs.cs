namespace Lumet;

/// <summary>
/// Questions that the services have for the player. Each is answered once, whenever the player does; when a dialog can't be
/// shown right now it waits, and one that something else has closed opens again.
/// </summary>
public interface IDialogs
{
    /// <summary>The terms, to be accepted or read first.</summary>
    /// <param name="page">Where they stand, once the player has asked for them: the device may have nothing that shows pages.</param>
    void AskTerms(string locale, string? page, Action<TermsAnswer> answered);

    /// <summary>The player's data will be erased at that time; the only button stops it.</summary>
    void TellErasure(string locale, DateTime scheduled, Action cancelled);

    /// <summary>Whether the player's data may be used for advertisements. The options dialog is opened from the settings.</summary>
    void AskAdConsent(bool isOptionsDialog, Action<bool> answered);

    /// <summary>The pretend shop.</summary>
    void AskPurchase(Billing.Product product, Action<PurchaseAnswer> answered);

    /// <summary>A pretend advert or promotion page. It stays until it is answered or hidden; hidden, it needs no answer.</summary>
    void ShowAdvert(Advert advert, Action<AdvertAnswer> ended);

    void HideAdvert(string placement);

    /// <summary>Which of the made-up accounts of a network to sign in with; none when the player thinks better of it.</summary>
    void AskAccount(NetworkProvider network, IReadOnlyList<SocialAccount> accounts, Action<SocialAccount?> chosen);
}

public enum TermsAnswer
{
    Accept,
    Read,
}

public enum PurchaseAnswer
{
    Buy,
    Cancel,
}

public enum AdvertAnswer
{
    Done,
    Cancel,

    /// <summary>It broke off in the middle.</summary>
    Fail,
}

/// <param name="Seconds">How long a video plays before it can be done; 0 for pages.</param>
/// <param name="Area">In fractions of the screen, from its top left corner; none for the whole screen.</param>
public sealed record Advert(string Placement, bool IsRewarded, float Seconds, System.Drawing.RectangleF? Area);
