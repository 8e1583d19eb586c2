/*
 * Shows the inventory's reward bundles as text and claims the first unclaimed one when asked.
 * Build has to run first, because it makes the label that RefreshMailboxInfo writes to. The text
 * changes only when a button is pressed, so a bundle that arrives meanwhile shows after the next
 * refresh.
 */
using System.Text;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Economy;

/// <summary>The bundles of rewards that wait for the player.</summary>
internal sealed class MailboxPage(DebugPanel panel, SceneObject page)
{
    private Label m_info = null!;

    private static Inventory Inventory => Inventory.Instance!;

    public void Build()
    {
        m_info = DebugPanel.AddInfo(page, "unknown");
        m_info.FontSize = DebugPanel.InfoFontSize;
        panel.AddButton(page, "Refresh", () => RefreshMailboxInfo(null), isLeftColumn: false);
        panel.AddButton(page, "Claim first", ClaimFirst, isLeftColumn: false);
    }

    private void ClaimFirst()
    {
        // The index 0 below needs at least one bundle.
        if (!Inventory.HasUnclaimedBundles)
            return;
        var bundle = Inventory.GetUnclaimedBundle(0);
        // Taken before the claim, since the bundle may be gone from the inventory afterwards and
        // its items are still to be listed.
        var items = bundle.items;
        Inventory.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
        RefreshMailboxInfo(items);
    }

    /// <summary>
    /// Null leaves out the claimed section. After a claim the counts are read anew, so they tell
    /// how things stand once the bundle is claimed.
    /// </summary>
    private void RefreshMailboxInfo(IEnumerable<GachaGiftItem>? claimed)
    {
        var text = new StringBuilder($"HasUnclaimedBundles: {Inventory.HasUnclaimedBundles}\nUnclaimedBundlesCount:{Inventory.UnclaimedBundles.Count}\n")
            .Append($"HasClaimableBundles: {Inventory.HasClaimableBundles}\nClaimableBundlesCount:{Inventory.GetClaimableBundles().Count}\n")
            .Append(DebugPanel.Separator).Append("Unclaimed bundles:\n");
        foreach (var bundle in Inventory.UnclaimedBundles)
            text.Append($"Id: {bundle.id}, Source: {bundle.source}\n");
        text.Append(DebugPanel.Separator);
        if (claimed != null)
            text.Append("Claimed rewards:\n").Append(DebugPanel.ListGifts(claimed)).Append(DebugPanel.Separator);
        m_info.Text = text.ToString();
    }
}
