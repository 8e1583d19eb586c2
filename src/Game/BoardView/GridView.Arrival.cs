using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The first pieces of a level pop up in a wave across the empty board.</summary>
public sealed partial class GridView
{
    private const float ArrivalSeconds = 0.32f;
    private const float ArrivalWaveSeconds = 0.26f;

    private bool m_isHoldingPiecesBack;
    private float m_arrivalEnds;

    /// <summary>The board is seen, and its first pieces have still to come, or are coming.</summary>
    internal bool IsAwaitingPieces => m_isHoldingPiecesBack || World.Time.Time < m_arrivalEnds;

    /// <summary>The player has seen what the level asks for. Birds that were taken along come now, or after their longest wait.</summary>
    public bool HasShownGoals { get; set; }

    /// <summary>Pieces that are made from now on stay unseen until <see cref="LetPiecesArrive"/>.</summary>
    public void HoldPiecesBack() => m_isHoldingPiecesBack = true;

    public void LetPiecesArrive()
    {
        if (!m_isHoldingPiecesBack)
            return;
        m_isHoldingPiecesBack = false;
        m_arrivalEnds = World.Time.Time + ArrivalWaveSeconds + ArrivalSeconds;
        foreach (var view in m_tileObjects.Values)
        {
            var cell = view.PlaceOnBoard;
            float delay = ArrivalWaveSeconds * Math.Clamp((cell.X + m_height - cell.Y) / (m_width + m_height), 0, 1);
            float size = (view.IsStacked ? view.StackedScaleCoeffient : 1) * (view.Get<FloatingController>()?.Size ?? 1);
            view.Object.ScaleTo(size, ArrivalSeconds).SetEase(Ease.OutBack).SetDelay(delay);
        }
    }
}
