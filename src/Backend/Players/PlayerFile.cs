using System.Text.Json;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>What the server keeps of every player, apart from the items. Features keep their own records.</summary>
public sealed class PlayerFile
{
    /// <summary>That of the last answer.</summary>
    public long statusNumber;

    /// <summary>The newest payload so far: the status that it named, then its own number.</summary>
    public long seenStatus, seenPayload;

    public int lastLevelIndex;
    public int snLevelIndex = -1;
    public int levelAttempts;
    public long islandTutorialProgress;
    public long unlimitedLivesEnd;
    public List<UnlimitedItemResponse> unlimitedItems = [];

    /// <summary>0 until the player has chosen a name and a picture.</summary>
    public int nameSeed;

    public int imageSeed;
    public int playerVersion;
    public List<ItemBundle> bundles = [];

    /// <summary>Those that this version doesn't know, as they were stored.</summary>
    public List<JsonElement> unknownBundles = [];

    public List<string> purchasedShopProducts = [];

    /// <summary>Whether the game has heard of them shows with the next status that it names.</summary>
    public List<ToldRewards> toldRewards = [];

    /// <summary>As the game reported them last; -1 before the first report.</summary>
    public int levelPassRate = -1, sagaReliefThreshold = -1, eventReliefThreshold = -1;

    public int wins, losses, purchases, revives;

    /// <summary>What the game has told since it told of a won level; none after a lost one.</summary>
    public HashSet<string>? toldOfWin;

    /// <summary>Hatchlings whose gifts the player has got.</summary>
    public HashSet<string> welcomed = [];

    /// <summary>Birds taken along to a level that isn't won yet. If it is left before its first move, the game gives them back.</summary>
    public Dictionary<Inventory.ItemTypes, int> takenAlong = [];

    /// <summary>What was granted with the answer of this number.</summary>
    public sealed class ToldRewards
    {
        public long statusNumber;
        public ProductRewards rewards = new();
    }
}
