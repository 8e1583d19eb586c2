using srv;

namespace Plumora.Game.Player;

/// <summary>The server has lost what it knew of the player. At home it takes the game's word for it.</summary>
public sealed class RequestBringBack(RequestBringBack.RequestData data) : PayloadRequest<PlayerStatusResponse>(Path, "BringBack", data: data)
{
    public const string Path = "/players/return";

    /// <summary>By this HTTP status the server says that it needs to be told.</summary>
    public const int StatusIsLost = 412;

    public sealed class RequestData : RequestPlayerStatus.RequestData
    {
        /// <summary>All that the game has of the player, in the form in which the server would tell it.</summary>
        public PlayerStatusResponse known = new();

        /// <summary>Operations that are part of it and still on their way in other requests.</summary>
        public string[] sentOperations = [];

        /// <summary>Whether the game knows which rewards wait for the player. Older ones forgot that at each start.</summary>
        public bool knowsBundles;
    }
}
