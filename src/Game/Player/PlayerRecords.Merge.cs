using System.Runtime.InteropServices;
using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Player;

/// <summary>How the server's view of a player becomes the one here.</summary>
public sealed partial class PlayerRecords
{
    /// <summary>What the features keep. Items and bundles are set by themselves.</summary>
    public void TakeOver(PlayerStatusResponse status) => ForEachKeeper((keeper, player) => keeper.TakeOver(player, status));

    /// <summary>In a game, one feature's fault must not cost the player the records of the others.</summary>
    internal void ForEachKeeper(Action<IHasRecords, PlayerRecords> step)
    {
        foreach (var keeper in Features.Of<IHasRecords>())
        {
            try
            {
                step(keeper, this);
            }
            catch (Exception fault) when (World.CurrentOrNone != null)
            {
                World.Current.OnFault(keeper.GetType().Name, fault);
            }
        }
    }

    /// <summary>The server's items take the place of those here. Lives stay with the device.</summary>
    public void TakeOverItems(List<InventoryItemBase> server)
    {
        var own = new ItemIndex(Items);
        foreach (var incoming in server)
        {
            int at = own.Find(incoming);
            if (at < 0)
            {
                own.Add(incoming);
                continue;
            }

            var item = Items[at];
            if (item.GetType() == typeof(InventoryItemBase) && incoming.GetType() != typeof(InventoryItemBase))
            {
                // What an operation made up here as a plain item turns out to be more.
                own.Replace(at, incoming);
                continue;
            }

            int before = item.count;
            var (id, instance) = (item.stringId, item.instanceId);
            item.CopyFrom(incoming);
            if (item.stringId != id || item.instanceId != instance)
                own.Note(at);
            if (item is IConsumableInventoryItem && item.count != before)
                CountChanged?.Invoke(item, item.count - before, true);
        }

        DropMissing(server);
    }

    /// <summary>What the server doesn't know is gone; counters stay at nothing.</summary>
    private void DropMissing(List<InventoryItemBase> server)
    {
        var known = new ItemIndex(server);
        Items.RemoveAll(item =>
        {
            if (item.itemTypeNum == (int)Inventory.ItemTypes.Life || known.Find(item) >= 0)
                return false;
            if (item is not IConsumableInventoryItem)
                return true;
            item.count = 0;
            return false;
        });
    }

    /// <summary>
    /// Finds the first item of a list that another stands for: the same type, and the same texts as far as the other has any.
    /// </summary>
    private sealed class ItemIndex
    {
        private readonly List<InventoryItemBase> m_list;
        private readonly Dictionary<(int Type, string Id, string Instance), int> m_byName;
        private readonly Dictionary<int, int> m_byType = [];

        public ItemIndex(List<InventoryItemBase> list)
        {
            m_list = list;
            m_byName = new Dictionary<(int, string, string), int>(list.Count);
            for (int i = 0; i < list.Count; i++)
                Note(i);
        }

        public int Find(InventoryItemBase wanted)
        {
            string id = wanted.stringId ?? "";
            string instance = wanted.instanceId ?? "";
            bool isNamed = id.Length > 0;
            if (!isNamed && instance.Length > 0)
                return m_list.FindIndex(item => Fits(item, wanted));
            int at;
            if (!(isNamed ? m_byName.TryGetValue((wanted.itemTypeNum, id, instance), out at) : m_byType.TryGetValue(wanted.itemTypeNum, out at)))
                return -1;
            return Fits(m_list[at], wanted) ? at : m_list.FindIndex(item => Fits(item, wanted));
        }

        public void Add(InventoryItemBase item)
        {
            m_list.Add(item);
            Note(m_list.Count - 1);
        }

        public void Replace(int at, InventoryItemBase item)
        {
            m_list[at] = item;
            Note(at);
        }

        /// <summary>An item answers to its full name, to its name without the instance, and to its type.</summary>
        public void Note(int at)
        {
            var item = m_list[at];
            string id = item.stringId ?? "";
            string instance = item.instanceId ?? "";
            Note(m_byType, item.itemTypeNum, at);
            if (id.Length == 0)
                return;
            Note(m_byName, (item.itemTypeNum, id, ""), at);
            if (instance.Length > 0)
                Note(m_byName, (item.itemTypeNum, id, instance), at);
        }

        private static void Note<TKey>(Dictionary<TKey, int> names, TKey name, int at) where TKey : notnull
        {
            ref int first = ref CollectionsMarshal.GetValueRefOrAddDefault(names, name, out bool isKnown);
            if (!isKnown || at < first)
                first = at;
        }

        private static bool Fits(InventoryItemBase item, InventoryItemBase wanted) =>
            item.itemTypeNum == wanted.itemTypeNum
            && (string.IsNullOrEmpty(wanted.stringId) || item.stringId == wanted.stringId)
            && (string.IsNullOrEmpty(wanted.instanceId) || item.instanceId == wanted.instanceId);
    }
}
