namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public bool HasDecoration(string id) =>
        id.Length > 0 && m_player.Items.Exists(item => item.itemTypeNum == (int)ItemTypes.Decoration && item.stringId == id);
}
