using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The first pieces of a level pop up in a wave across the empty board.</summary>
public sealed partial class GridView
{
    private const float ArrivalSeconds = 0.32f;
    private const float ArrivalWaveSeconds = 0.26f;

    /// <summary>The board is seen, and nothing lies on it yet.</summary>
    internal bool IsHoldingPiecesBack { get; private set; }

    /// <summary>The player has seen what the level asks for. Birds that were taken along come now, or after their longest wait.</summary>
    public bool HasShownGoals { get; set; }

    /// <summary>Pieces that are made from now on stay unseen until <see cref="LetPiecesArrive"/>.</summary>
    public void HoldPiecesBack() => IsHoldingPiecesBack = true;

    public void LetPiecesArrive()
    {
        if (!IsHoldingPiecesBack)
            return;
        IsHoldingPiecesBack = false;
        foreach (var view in m_tileObjects.Values)
        {
            var cell = view.PlaceOnBoard;
            float delay = ArrivalWaveSeconds * Math.Clamp((cell.X + m_height - cell.Y) / (m_width + m_height), 0, 1);
            view.Object.ScaleTo(view.IsStacked ? view.StackedScaleCoeffient : 1, ArrivalSeconds).SetEase(Ease.OutBack).SetDelay(delay);
        }
    }
}
