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

    public static void SocialSignup(string? socialNetworkId)
    {
        Send("social_signup", Values(("social_network", "facebook"), ("social_id", socialNetworkId ?? "")));
        LogSingularAppEvent(SingularAppEvent.Signup);
    }

    public static void LogFacebookRegistration() => LogSocialEvent("fb_mobile_complete_registration");

    public static void AppRate(AppRateResponse response, int timesDialogShown) =>
        Send("app_rate", Values(("app_rate_response", response.ToString().ToLowerInvariant()), ("shown_times", timesDialogShown)));

    public static void CreditsViewed() => Send("credits_viewed");

    public static void SocialSendGift(IReadOnlyList<string?> receivers) => Send("social_send", Values(
        [("action", "gift"), .. receivers.Select(static (receiver, place) => ("receiver_" + place, (object)(receiver ?? "")))]));

    public static void SocialReceiveGift(string? senderSocialNetworkId) =>
        Send("social_receive", Values(("action", "gift"), ("sender_social_id", senderSocialNetworkId ?? "")));

    public static void LocalNotificationTapped(string notificationType, string localizationTextID) =>
        Send("notification_tap", Values(("action", notificationType), ("action_sub1", localizationTextID)));

    public static void LogIntroVideoState(bool skipped, float playTime) =>
        Send("intro_state", Values(("action", skipped ? "skipped" : "viewed"), ("play_time", (int)MathF.Ceiling(playTime))));
}
