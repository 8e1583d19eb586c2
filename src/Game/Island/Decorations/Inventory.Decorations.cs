namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public bool HasDecoration(string id) =>
        id.Length > 0 && m_player.Items.Exists(item => item.itemTypeNum == (int)ItemTypes.Decoration && item.stringId == id);

    /// <summary>As the server would give it; it isn't told of this.</summary>
    public void AddDecoration(string id) => m_player.Items.Add(new DecorationInventoryItem { itemTypeNum = (int)ItemTypes.Decoration, stringId = id, count = 1 });
}
