using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class ArmorPigController : Component
{
    public string m_animHit = "";
    public string m_animHide = "";
    public string m_animHideIdle = "";
    public List<string> m_skins = [];
    public string m_audioEventArmorHit = "barrelpig_armorhit";
    public Label? m_textArmor;
}
