using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>The end of a bird's flight at an obstacle.</summary>
public sealed class DeathHeroController : PieceController
{
    public string[] m_animDeathObstacle = [];
    public string m_audioEventOnHeroDeath = "";
    public Template? m_particles;

    public void OnHeroDeath()
    {
        var piece = m_view!.TileObject!;
        if (piece.DisposeReason is TileObject.DisposeReasons.ExplodedByLavaLizard
                or TileObject.DisposeReasons.CatchedByFishingLizard or TileObject.DisposeReasons.DestroyedByGrandhog
            && LeagueCycleManager.Instance is { IsLeaguesUIActive: true })
        {
            Get<LeagueScoreController>()?.ShowScoreAnim();
        }

        Spawn(m_particles);
        int direction = new IntVec2(piece.SpeedX, piece.SpeedY).ToDir4Index();
        if (m_animDeathObstacle.Length != 4 || direction < 0 || Animation is not { } figure)
        {
            DestroyView();
            return;
        }

        PostSound(m_audioEventOnHeroDeath);
        figure.PlayAnimation(m_animDeathObstacle[direction], false);
        World.Tweens.Delay(null, figure.LengthOf(m_animDeathObstacle[direction]), DestroyView);
    }

    public void DestroyView() => m_view?.Object.Remove();

    protected override void FillSlots(TileObjectView view) => view.OnHeroDeath = OnHeroDeath;
}
