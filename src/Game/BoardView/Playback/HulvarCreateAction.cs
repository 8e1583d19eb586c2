namespace Plumora.Game.BoardView;

/// <summary>The big bird is dropped onto the board; done when it has landed.</summary>
public sealed class HulvarCreateAction : GridObjectAction
{
    public HulvarCreateAction(TileObjectView? view, GridViewEventInfo viewEvent)
        : base(view, viewEvent)
    {
        m_view = Stage.AddTileObjectView(viewEvent.m_tileObject!, viewEvent.m_position, true);
        AppearHulvarController.DropInCoordinates = viewEvent.m_position;
        if (m_view != null)
            m_view.OnAppearCompleted = CompleteAnimation;
        else
            CompleteAnimation();
    }
}
