using System.Globalization;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// The purchases in the raid's shop that no answer has come to, one for each thing. The server may have sold it all the same, so it is asked
/// for again by the same name, also after a restart: it is paid once, and shown at last.
/// </summary>
public static class RaidWishes
{
    private const string Key = "RaidWish_";

    private static string Raid => (RaidLogic.Running?.StartTime ?? 0).ToString(CultureInfo.InvariantCulture);

    public static bool IsOpen(int item) => Find(item) != null;

    /// <summary>The name of this purchase: that of the last one, as long as nobody knows what became of it.</summary>
    public static Guid Begin(int item)
    {
        if (Find(item) is { } open)
            return open;
        var wish = Guid.NewGuid();
        UserPrefs.Instance?.SetString(Key + item, $"{Raid}\n{wish}");
        return wish;
    }

    public static void End(int item) => UserPrefs.Instance?.SetString(Key + item, "");

    private static Guid? Find(int item) =>
        UserPrefs.Instance?.GetString(Key + item)?.Split('\n') is [var raid, var name] && raid == Raid && Guid.TryParse(name, out var wish) ? wish : null;
}
