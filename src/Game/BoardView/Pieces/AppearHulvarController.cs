using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>The big bird falls onto the cell where the player let it go.</summary>
public sealed class AppearHulvarController : AppearControllerBase
{
    public Template? m_onLandedParticlesTemplate;
    public float m_appearDuration;
    public Vector3 m_targetPos;

    /// <summary>The cell it lands on; noted before its view first runs.</summary>
    public static IntVec2 DropInCoordinates
    {
        get => World.Current.Slot<Landing>().Cell;
        set => World.Current.Slot<Landing>().Cell = value;
    }

    public override void OnAppear() => throw new NotImplementedException();

    private sealed class Landing
    {
        public IntVec2 Cell;
    }
}
