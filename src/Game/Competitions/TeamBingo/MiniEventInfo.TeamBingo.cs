namespace srv;

public partial class MiniEventInfo
{
    public bool SB_isSocial;
    public int SB_teamSize;
    public int SB_teamLeagueSize;
    public int SB_giftInterval;
    public bool SB_hasClaimedBingoOnce;
    public string SB_socialBingoID = "";

    /// <summary>The milestones whose chests the player has opened. Only the server asks for them, when it has lost them.</summary>
    public int[] SB_openedPersonal = [], SB_openedTeam = [];
}
