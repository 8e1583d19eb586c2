using Plumora.Game.Player;

namespace srv;

public class FacebookProgressResponse : ResponseBase
{
    public int level;
    public int currency;
}

public class PostMessageFriendFilterResponse : ResponseBase
{
    public string[] friends = [];
}

public class UpdateAvatardResponse : ResponseBase
{
    public string id = "";
}

public class PlayerResetResponse : ResponseBase;

public class FacebookConnectedResponse : PlayerStatusResponse
{
    public GachaGiftItem? giftItem;
}

public class FacebookDisconnectedResponse : PlayerStatusResponse
{
    public GachaGiftItem? giftItem;
}
