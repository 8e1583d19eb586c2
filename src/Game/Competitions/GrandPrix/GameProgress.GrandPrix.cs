namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public string LastGrandPrixEndTime
    {
        get => Prefs.GetString("SocialME_LastGrandPrixEndTime", "");
        set => Prefs.SetString("SocialME_LastGrandPrixEndTime", value);
    }
}
