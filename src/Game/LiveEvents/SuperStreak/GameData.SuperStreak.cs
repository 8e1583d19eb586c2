namespace Plumora.Game.Player;

public sealed partial class GameData
{
    public string m_superStreakIcon = "";
}
