/*
 * Remembers which quest, season and events were last begun or ended. Each property goes straight
 * to Prefs under its own key and caches nothing here; the keys partly differ from the property
 * names, and changing one would leave the text stored under the old key unread.
 */
namespace Plumora.Game.Player;

/// <summary>What was started last; whoever stores a text gives it its form.</summary>
public sealed partial class GameProgress
{
    /// <summary>
    /// Null means that nothing was stored yet, so callers can tell a first start; the setter
    /// replaces null, so the store is never handed one.
    /// </summary>
    public string? LastStartedQuest
    {
        get => Prefs.GetString("LastStartedQuest", null);
        set => Prefs.SetString("LastStartedQuest", value ?? "");
    }

    public string LastGrandPrixEndTime
    {
        get => Prefs.GetString("SocialME_LastGrandPrixEndTime", "");
        set => Prefs.SetString("SocialME_LastGrandPrixEndTime", value);
    }

    public string LastBattlePassStartTime
    {
        get => Prefs.GetString("SuperBP_KeyLastBattlePassStartTime", "");
        set => Prefs.SetString("SuperBP_KeyLastBattlePassStartTime", value);
    }

    public string LastBattlePassMidSeasonStartTime
    {
        get => Prefs.GetString("SuperBP_KeyLastBattlePassMidSeasonStartTime", "");
        set => Prefs.SetString("SuperBP_KeyLastBattlePassMidSeasonStartTime", value);
    }

    public string LastColorPartyStartTime
    {
        get => Prefs.GetString("LastColorPartyStartTime", "");
        set => Prefs.SetString("LastColorPartyStartTime", value);
    }

    public string LastTreasureHuntStartTime
    {
        get => Prefs.GetString("LastTreasureHuntStartTime", "");
        set => Prefs.SetString("LastTreasureHuntStartTime", value);
    }

    public string LastTreasureHuntLeaderboardStartTime
    {
        get => Prefs.GetString("LastTreasureHuntLeaderboardStartTime", "");
        set => Prefs.SetString("LastTreasureHuntLeaderboardStartTime", value);
    }
}
