namespace Plumora.Game.BoardView;

public sealed class TileObjectDamagedAction(TileObjectView? view, GridViewEventInfo viewEvent, TileObjectView? damagerView)
    : GridObjectAction(view, viewEvent)
{
    private readonly TileObjectView? m_damagerView = damagerView;

    protected override void OnStart()
    {
        CompleteAnimation();
        if (m_view is not { IsAlive: true } view)
        {
            Log.Warning("TileObjectDamagedAction :: m_view is null");
            return;
        }

        view.HandleDamaged(m_damagerView, m_viewEvent);
        if (view.IsRunning)
            PostSound(view.m_soundOnTakeDamage);
    }
}
