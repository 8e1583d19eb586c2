using Plumora.Game.Quests;

namespace Plumora.Game.App;

/// <summary>Where the levels of players stand who have finished the saga.</summary>
public sealed record PeakRoomData(string m_ingameUIName, string m_ingameDecoName);

/// <summary>A boss brings a place of its own.</summary>
public sealed record BossRoomData(string m_bossName, string m_ingameDecoName);

/// <summary>The scene of one kind of quest, in the look of the season.</summary>
public sealed record QuestRoomData(QuestType questType, string m_sceneName, string m_ingameUIName, QuestRoomData.QuestRoomThemeData[] questThemes)
{
    public enum ThemeType
    {
        Default = 0,
        Season = 1,
        OffSeasonSkin = 2,
        OffSeasonHatchling = 3,
    }

    /// <summary>The first one where there is none of that kind.</summary>
    public QuestRoomThemeData? GetTheme(ThemeType themeType)
    {
        if (Array.Find(questThemes, theme => theme.m_themeType == themeType) is { } known)
            return known;
        Log.Error("can't find theme for " + themeType);
        return questThemes.FirstOrDefault();
    }

    public sealed record QuestRoomThemeData(ThemeType m_themeType, string m_ingameDecoName, string m_mapDecoName, string m_questName, string m_questSceneName);
}
