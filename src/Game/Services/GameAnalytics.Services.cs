namespace Plumora.Game.Framework;

public static partial class GameAnalytics
{
    public enum AppRateResponse
    {
        Yes = 0,
        Later = 1,
        Never = 2,
    }

    public static void AgeCheckShown(int popupVersion) => Send("age_check_shown", Values(("popup_version", popupVersion)));

    public static void AgeCheckClosed(int popupVersion) => Send("age_check_closed", Values(("popup_version", popupVersion)));

    public static void SocialSignup(string? socialNetworkId) =>
        Send("social_signup", Values(("social_network", "facebook"), ("social_id", socialNetworkId ?? "")));

    public static void LogFacebookRegistration() => Send("fb_mobile_complete_registration");

    public static void AppRate(AppRateResponse response, int timesDialogShown) =>
        Send("app_rate", Values(("app_rate_response", response.ToString().ToLowerInvariant()), ("shown_times", timesDialogShown)));

    public static void CreditsViewed() => Send("credits_viewed");

    internal static Dictionary<string, string> Values(params (string Name, object Value)[] values) =>
        values.ToDictionary(static pair => pair.Name, static pair => pair.Value.ToString()!);
}
