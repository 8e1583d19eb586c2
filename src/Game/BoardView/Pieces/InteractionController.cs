using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class InteractionController : Component
{
    public string[] m_animInteractions = [];
    public string m_audioEventOnInteraction = "";
    public string m_animPanicking = "";
    public string m_panickingAudioEvent = "";
}
