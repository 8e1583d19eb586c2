using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What a card that is played in teams has besides.</summary>
public sealed partial class BingoLogic
{
    private string m_myTeamName = "";

    public bool IsSocial => Info.SB_isSocial;

    public int TeamSize => Info.SB_teamSize;

    public int TeamLeagueSize => Info.SB_teamLeagueSize;

    /// <summary>Minutes between two gifts.</summary>
    public int GiftInterval => Info.SB_giftInterval;

    public bool HasClaimedBingoOnce => Info.SB_hasClaimedBingoOnce;

    public string SocialBingoID => Info.SB_socialBingoID;

    /// <summary>The player is in a team by now.</summary>
    public bool IsQueueDone => SocialBingoID.Length > 0;

    /// <summary>As it was fetched last.</summary>
    public SocialBingoStatusResponse? SocialBingoData { get; private set; }

    public string MyTeamName
    {
        get
        {
            if (m_myTeamName.Length == 0 && SocialBingoData?.teamLeague is { } league)
                m_myTeamName = league.teams.ElementAtOrDefault(league.myTeamIndex)?.name ?? "";
            return m_myTeamName;
        }
    }

    public void SetSocialBingoData(SocialBingoStatusResponse response) => SocialBingoData = response;
}
