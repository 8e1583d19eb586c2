using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game;

public sealed partial class GameStage
{
    public UserPrefs Prefs => UserPrefs.Instance!;
    public Inventory Inventory => Inventory.Instance!;
    public GameProgress Progress => GameProgress.Instance!;
    public HatchServices Services => Hatch.Services!;

    public string UserFolder => Prefs.UserDataPath;

    /// <summary>
    /// The server's answer to a request that held all operations so far. What the player owns stays, unless the answer has a list of items.
    /// </summary>
    public void Answer(PlayerStatusResponse status)
    {
        status.inventoryList ??= [.. PlayerState.Current.Items.Select(InventoryItemBase.CloneByJson)];
        PlayerState.TakeOver(status, Inventory.OpHistory.Concat(Inventory.OpUpdateHistory).Select(operation => operation.opId).ToHashSet());
    }

    /// <summary>A file of the folder "saves": what a device stored or a server knew, for tests on both sides.</summary>
    public static string ReadSaved(string name) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "saves", name));

    public void Login(string accountId, HatchServices.UserLoginStatuses status, string customer = "c") => Services.EndLogin(
        Session(accountId, customer), status);

    /// <summary>A session that somebody has entered.</summary>
    public static Lumet.Session Session(string accountId, string customer) => new(
        new Lumet.IdentitySessionParameters(), new Lumet.SignedIn(accountId, customer, "", new Lumet.AccessToken("", long.MaxValue), []));
}
