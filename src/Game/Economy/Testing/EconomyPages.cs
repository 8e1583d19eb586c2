/*
 * Gives the debug panel three pages for testing the economy. The page for decorations is built
 * here out of s_decorations, while the other two are left to a new GachaPage or MailboxPage each
 * time that their delegate runs.
 */
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Economy;

/// <summary>Testers' pages for chests, decorations and rewards that wait.</summary>
public sealed class EconomyPages : Feature, IHasDebugPages
{
    /// <summary>
    /// Name is the middle of a gift's id, and numbers from 1 to Count follow it: the row for spring
    /// gives decoration_gift_cherryblossom_1 to decoration_gift_cherryblossom_3. The one for
    /// underwater has no closing underscore, so its ids end in underwater1 to underwater4.
    /// </summary>
    private static readonly (string Theme, string Name, int Count)[] s_decorations =
    [
        ("valentines", "valentines_", 4), ("underwater", "underwater", 4), ("spring", "cherryblossom_", 3), ("countyfair", "countyfair_", 3),
        ("jungle", "jungle_", 3), ("pirates", "pirates_", 3), ("brasswick", "brasswick_", 3), ("halloween2018", "halloween_2018_", 3),
        ("xmas2018", "xmas_2018_", 3), ("chinesenewyear2019", "chinese_new_year_2019_", 3), ("CherryBlossom2019", "cherryblossom_2019_", 3),
        ("easter2019", "easter_2019_", 3),
    ];

    public IEnumerable<DebugPage> DebugPages =>
    [
        new(15, "Decos", AddDecorations),
        new(16, "Gacha", static (panel, page) => new GachaPage(panel, page).Build()),
        new(18, "Mailbox", static (panel, page) => new MailboxPage(panel, page).Build()),
    ];

    /// <summary>Gifts of past seasons; a theme of which no room knows anything can't be pressed.</summary>
    private static void AddDecorations(DebugPanel panel, SceneObject page)
    {
        // The plans of the rooms are read once for the page, and the set then answers for the
        // themes without reading them again.
        var known = RoomCatalogue.Ids.SelectMany(static room => RoomPlan.Read(room).Decorations).Select(static decoration => decoration.Gift).ToHashSet();
        foreach (var (theme, name, count) in s_decorations)
        {
            string[] ids = [.. Enumerable.Range(1, count).Select(number => $"decoration_gift_{name}{number}").Where(known.Contains)];
            panel.AddButton(page, "Unlock deco in " + theme, () =>
            {
                panel.Visible = false;
                DebugPanel.UnlockDecorations(ids);
            }, _ => ids.Length > 0);
        }
    }
}
