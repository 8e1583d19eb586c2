using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.BoardView;

/// <summary>A bird takes off: it flies before all others and leaves a trail.</summary>
public sealed class LaunchControllerBase : Component
{
    public string[] m_animRun = [];
    public Template? m_buttFire;
    public Template? m_inPlaceLaunchEffect;
    public TileObjectView? m_view;

    private FlightTrail? m_fire;

    public void OnLaunch()
    {
        var piece = m_view!.TileObject!;
        TurnTo(piece.TileObjectType == TileObject.Type.Hero4 ? 0 : new IntVec2(piece.SpeedX, piece.SpeedY).ToDir4Index());
        m_fire = FlightTrail.Start(m_buttFire, Object);
        m_inPlaceLaunchEffect.CopyAt(Transform.Position);
        PictureShake.Start(World);

        bool isOriginal = piece.Creator != TileObject.Creators.HeroLaunching;
        if (isOriginal && LeagueCycleManager.Instance is { IsLeaguesUIActive: true })
            Get<LeagueScoreController>()?.ShowScoreAnim();
        if (isOriginal && GameManager.Instance is { IsGlintGeneratorEnabledForTheLevel: true } game)
            game.AddGlintGeneratorScore(GlintGeneratorLogic.GetScoreWillAdd(piece.TileObjectType));
    }

    protected override void OnCreate()
    {
        m_view = Get<TileObjectView>();
        if (m_view == null)
            return;
        m_view.OnLaunch += OnLaunch;
        m_view.OnFlightTurned = way => TurnTo(way.ToDir4Index());
    }

    protected override void Tick() => m_fire?.Follow(Transform.Position);

    private void TurnTo(int direction)
    {
        if (direction >= 0 && direction < m_animRun.Length)
            m_view!.Animation?.PlayAnimation(m_animRun[direction], true);
    }

    protected override void OnDestroyed() => m_fire?.Stop();
}
