using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The take-off of a copy that has a picture for each direction instead of a figure.</summary>
public sealed class SimplifiedLaunchController : Component
{
    public List<SceneObject> m_sprites = [];
    public Template? m_buttFire;
    public TileObjectView? m_view;

    private FlightTrail? m_fire;

    public void OnLaunch()
    {
        var piece = m_view!.TileObject!;
        int direction = new IntVec2(piece.SpeedX, piece.SpeedY).ToDir4Index();
        TurnTo(direction);
        m_fire = FlightTrail.Start(m_buttFire, Object);
    }

    protected override void OnCreate()
    {
        m_view = Get<TileObjectView>();
        if (m_view == null)
            return;
        m_view.OnLaunch += OnLaunch;
        m_view.OnFlightTurned = way => TurnTo(way.ToDir4Index());
    }

    private void TurnTo(int direction)
    {
        if (direction < 0 || direction >= m_sprites.Count)
            return;
        for (int i = 0; i < m_sprites.Count; i++)
            m_sprites[i].SetActive(i == direction);
    }

    protected override void Tick() => m_fire?.Follow(Transform.Position);

    protected override void OnDestroyed() => m_fire?.Stop();
}
