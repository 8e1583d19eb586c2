using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class IdleActivitiesFishingLizard : IdleActivitiesController
{
    public string[] m_animReadyTransition = [];
    public string[] m_animReadyForAttack = [];
    public string m_soundOnThrowReady = "";
}
