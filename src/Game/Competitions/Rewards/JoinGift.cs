using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>
/// An hour of lives for whoever joins a race or a party, once for each. The answer to joining may be lost; then a later status says that
/// the player is in, and the gift comes with it.
/// </summary>
internal static class JoinGift
{
    public const int Minutes = 60;

    private const string Key = "JoinGift";

    /// <param name="end">Tells this competition from the others of its kind.</param>
    public static void Take(string kind, long end)
    {
        if (UserPrefs.Instance is not { } prefs || Inventory.Instance is not { } inventory || prefs.GetLong(Key + kind) == end)
            return;
        prefs.SetLong(Key + kind, end);
        inventory.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.UnlimitedLives, "", Minutes));
    }
}
