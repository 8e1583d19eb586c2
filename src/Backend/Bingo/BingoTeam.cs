using Plumora.Game.Competitions;

namespace Plumora.Backend.Bingo;

/// <summary>What a team has done together. It only grows: games speak of its news by their place in the list.</summary>
internal sealed class BingoTeam
{
    /// <summary>In ms. Until then those have lived whom the program makes up.</summary>
    public long time;

    /// <summary>As many milestones have all of them reached.</summary>
    public int reached;

    public List<News> news = [];

    /// <summary>By their seats on the board.</summary>
    public Dictionary<int, Member> members = [];

    public Member Find(int seat)
    {
        if (!members.TryGetValue(seat, out var member))
            members[seat] = member = new Member();
        return member;
    }

    internal sealed class News
    {
        /// <summary>In place of a seat: all of them did it.</summary>
        public const int Everybody = -1;

        public SocialBingoLogType type;
        public int seat = Everybody;
        public int target;

        /// <summary>The seats of those who like it.</summary>
        public HashSet<int> likes = [];
    }

    internal sealed class Member
    {
        public int gifts;
        public int likes;
        public int reached;

        /// <summary>When each of the others got the last gift, in ms.</summary>
        public Dictionary<int, long> sent = [];

        /// <summary>How many gifts of each of the others wait to be opened.</summary>
        public Dictionary<int, int> waiting = [];
    }
}
