namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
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
}
