namespace Plumora.Game.BoardView;

public sealed partial class TileObjectView
{
    /// <summary>The fall that moves the view now, or moved it last. The next one waits for its end.</summary>
    internal BaseCascadingAction? CurrentFall { get; set; }
}
