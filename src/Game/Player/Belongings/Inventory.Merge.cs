using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Player;

/// <summary>How the server's view of the belongings becomes the player's.</summary>
public sealed partial class Inventory
{
    private DailyRewardData? m_dailyReward;

    /// <summary>Products that the player has bought already.</summary>
    public string[] PurchasedShopProducts { get; set; } = [];

    /// <summary>For a server that has lost the player.</summary>
    internal LastStatus? LastStatus { get; set; }

    /// <summary>
    /// The server's items take the place of the local ones; operations that it hasn't seen are applied again on top. Those change other
    /// records too, so whoever has a whole answer gives it to <see cref="PlayerState.TakeOver"/>.
    /// </summary>
    public void UpdateFromData(IEnumerable<InventoryItemBase> serverItems, ISet<string> sentOperationIds)
    {
        m_player.TakeOverItems([.. serverItems]);
        ClearHistory(sentOperationIds);
        Repeat();
        Save();
        EventManager.SendSimpleEvent(Events.InventoryUpdate);
    }

    public void ClearHistory(ISet<string> operationIds)
    {
        int removed = m_opHistory.RemoveAll(op => operationIds.Contains(op.opId)) + m_opUpdateHistory.RemoveAll(op => operationIds.Contains(op.opId));
        m_isDirty |= removed > 0;
    }

    public void SetUnclaimedBundles(IEnumerable<ItemBundle> bundles)
    {
        m_player.Bundles.Clear();
        m_player.Bundles.AddRange(bundles.DistinctBy(bundle => bundle.id));
    }

    public void SetDailyRewardData(DailyRewardData? data) => m_dailyReward = data;

    public DailyRewardData? GetDailyRewardData() => m_dailyReward;

    private void Repeat()
    {
        m_player.IsRepeating = true;
        try
        {
            // Whoever hears of a changed count may apply an operation meanwhile.
            foreach (var op in (OperationBase[])[.. m_opHistory, .. m_opUpdateHistory])
                Repeat(op);
        }
        finally
        {
            m_player.IsRepeating = false;
        }
    }

    /// <summary>One stored operation that can't be applied any more must not cost the player the others.</summary>
    private void Repeat(OperationBase op)
    {
        try
        {
            op.Apply(m_player, true);
        }
        catch (Exception fault)
        {
            Log.Error($"Inventory :: UpdateFromData :: {op.action} {op.opId}: {fault.Message}");
        }
    }
}
