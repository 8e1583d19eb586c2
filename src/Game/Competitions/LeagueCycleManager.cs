namespace Plumora.Game.Competitions;

/// <summary>The league's cycle; until there are leagues, their screens stay away.</summary>
public static class LeagueCycleManager
{
    public static bool IsLeaguesUIActive => false;
}
