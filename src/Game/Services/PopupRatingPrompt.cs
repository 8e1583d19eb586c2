using Lumet;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Asks a player who is getting on well to rate the game: rarely, and never again once they have.</summary>
public sealed class PopupRatingPrompt : PopupBase
{
    private const string KeyLastRatedVersion = "RatingPromptLastRatedVersion";
    private const string KeyOpenCount = "RatingPromptOpenCount";
    private const string KeyLastLevel = "RatingPromptLastLevel";
    private const string KeyLastTime = "RatingPromptLastTime";
    private const int LastLevelWithout = 9;
    private const int LevelsBetween = 4;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupRatingPrompt>(popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 34);
        made.AddPerchedBird("glint", -384, "CHEER_2");
        made.AddPerchedBird("pyrra", 384, "CHEER_1");
        var stars = made.AddRow("Stars", 12).Sized(760, 170).Object;
        for (int i = 0; i < 5; i++)
        {
            float size = 116 + 22 * (2 - Math.Abs(i - 2));
            var place = stars.AddBox("Star").Sized(132, 170);
            place.AddPicture("Shown", "icons/star").Sized(size, size).Breathing(0.05f, 0.9f + 0.13f * i);
        }

        made.AddText("Text", "TID_RATING_TEXT", 46, Kit.Brown).Sized(780, 60).GrowingDown();
        made.AddAnswers("TID_RATING_LATER", popup.Later, "TID_RATING_RATE", popup.OnAccept, "blue");
        made.AddTitle("TID_RATING_TITLE");
    });

    private static UserPrefs Prefs => UserPrefs.Instance!;

    private static int Level => GameManager.Instance!.m_currentLevelIndex;

    public static string? GetUrl() => GameConfig.RatingURLAndroid;

    public static bool ShouldShowRatingPrompt()
    {
        if (!GameConfig.RatingPromptEnabled || string.IsNullOrEmpty(GetUrl()) || Prefs.GetString(KeyLastRatedVersion).Length > 0 || Level <= LastLevelWithout)
            return false;
        long last = Prefs.GetLong(KeyLastTime, -1);
        if (last != -1 && World.Current.Time.UtcNow - DateTime.UnixEpoch.AddSeconds(last) < TimeSpan.FromHours(24))
            return false;
        int lastLevel = Prefs.GetInt(KeyLastLevel, -1);
        return lastLevel == -1 || Level - lastLevel > LevelsBetween;
    }

    public void Open(Action? onClose)
    {
        Prefs.SetInt(KeyOpenCount, Prefs.GetInt(KeyOpenCount) + 1);
        Prefs.SetInt(KeyLastLevel, Level);
        Prefs.SetLong(KeyLastTime, (long)(World.Time.UtcNow - DateTime.UnixEpoch).TotalSeconds);
        m_onExitClosing = onClose;
        Open();
    }

    public void OnAccept()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        Prefs.SetString(KeyLastRatedVersion, BuildConfig.BuildVersion);
        Browser.Open(GetUrl());
        GameAnalytics.AppRate(GameAnalytics.AppRateResponse.Yes, Prefs.GetInt(KeyOpenCount));
        Close();
    }

    public void Later()
    {
        if (!IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        GameAnalytics.AppRate(GameAnalytics.AppRateResponse.Later, Prefs.GetInt(KeyOpenCount));
        Close();
    }

    public override void OnBackButtonPress() => Later();

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (PopupManager.Instance!.DebugPanelIsAutoInput)
            Later();
    }
}
