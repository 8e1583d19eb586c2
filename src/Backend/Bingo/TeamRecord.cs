using srv;

namespace Plumora.Backend.Bingo;

/// <summary>What a player has had from the chests of their team's bingo, by the chests' places.</summary>
internal sealed class TeamRecord
{
    public Dictionary<int, GachaGiftItem[]> personal = [];
    public Dictionary<int, GachaGiftItem[]> team = [];

    /// <summary>Whether a tester wants bingos in teams.</summary>
    public bool? isWanted;

    public Dictionary<int, GachaGiftItem[]> Claims(bool isPersonal) => isPersonal ? personal : team;
}
