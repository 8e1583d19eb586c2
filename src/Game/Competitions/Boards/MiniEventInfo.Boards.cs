namespace srv;

public partial class MiniEventInfo
{
    /// <summary>
    /// When the race or the party began that the player has joined, and what they have there. A server that has lost its file has it again from their
    /// game. 0 without one.
    /// </summary>
    public long boardStart;

    public int boardPoints;

    /// <summary>Whether the others are there. The server's answers name the race or the party only later.</summary>
    public bool HasBoardBegun(DateTime now) => boardStart > 0 && now >= DateTime.UnixEpoch.AddMilliseconds(boardStart);
}
