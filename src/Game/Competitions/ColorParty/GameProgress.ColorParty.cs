namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public string LastColorPartyStartTime
    {
        get => Prefs.GetString("LastColorPartyStartTime", "");
        set => Prefs.SetString("LastColorPartyStartTime", value);
    }
}
