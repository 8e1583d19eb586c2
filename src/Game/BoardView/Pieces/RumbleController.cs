using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class RumbleController : Component
{
    public bool m_usePositionalRumble;
    public float m_rumbleOffset;
    public float m_positionalRumbleSpeed = 1;
    public bool m_useRotationalRumble;
    public float m_rotationalRumbleSpeed = 1;

    public void StartRumble() => throw new NotImplementedException();
}
