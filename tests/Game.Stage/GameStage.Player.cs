using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game;

public sealed partial class GameStage
{
    public UserPrefs Prefs => UserPrefs.Instance!;
    public Inventory Inventory => Inventory.Instance!;
    public GameProgress Progress => GameProgress.Instance!;
    public HatchServices Services => Hatch.Services!;

    public string UserFolder => Prefs.UserDataPath;

    public void Login(string accountId, HatchServices.UserLoginStatuses status, string customer = "c") => Services.EndLogin(
        new Lumet.Session(accountId, new Lumet.Player(customer)), status);
}
