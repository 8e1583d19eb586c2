using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class CharacterCascadingController : Component
{
    public string m_animCascading = "";
    public string m_animSettleCascading = "";
    public string m_animCascadingAnticipation = "";
    public string m_animSettleWater = "";
    public string m_animDrowningLoop = "";
    public Template? m_waveParticlesTemplate;
    public TileObjectView? m_view;
}
