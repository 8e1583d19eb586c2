namespace srv;

/// <summary>By which both sides agree on what the server knows already.</summary>
public partial class PlayerStatusResponse
{
    /// <summary>Grows with every answer, so an older one can't take the place of a newer.</summary>
    public long statusNumber;

    /// <summary>The newest payload that the server has heard. What a game changed after it isn't in this status.</summary>
    public long heardPayload = long.MaxValue;

    /// <summary>Operations that this status holds and that the player's log may still have.</summary>
    public string[] appliedOperations = [];

    /// <summary>Networks for which the player has had the gift of connecting them.</summary>
    public string[] rewardedNetworks = [];
}
