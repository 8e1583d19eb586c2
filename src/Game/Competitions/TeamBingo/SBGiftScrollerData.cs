namespace Plumora.Game.Competitions;

/// <summary>One of the others in the team, with the gifts that go to and fro.</summary>
public sealed class SBGiftScrollerData
{
    /// <summary>Their place in the server's list.</summary>
    public int dataIndex;

    public int avatarSeed;
    public string facebookId = "";
    public string userName = "";
    public bool hasUnclaimedGift;
    public bool canSendGift;
    public DateTime nextSendGiftTime;

    /// <summary>Minutes between two gifts to the same person.</summary>
    public int giftInterval;
}
