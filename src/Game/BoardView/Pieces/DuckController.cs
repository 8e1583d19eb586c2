/*
 * Takes a fish through its rescue in the order the player sees. Each OnDamage moves m_health one
 * step, from chained to in the basket to free, and changes the skin to match. OnDisappear keeps
 * both callbacks and sends the piece straight to the goals from water, or else by way of the pond.
 * The routes meet in FlyToObjectivesPanel, and Leave makes the last reports and removes the
 * object.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>A fish to be rescued: out of its chains and its basket, into the pond, and on to the goals.</summary>
public sealed class DuckController : PieceController
{
    private const float LeastBow = 2;

    public string m_animFlyAway = "";
    public string m_animFlyAwayFromPool = "";
    public string m_animLoopJumpToPool = "";
    public string m_animHappyInCage = "";
    public string m_animIdleActivityInWater = "";
    public float m_flyAwayDuration = 1;
    public float m_jumpToPondDuration = 0.5f;
    public Template? m_waterSplashEffect;
    public SceneObject? m_waterSplashEffectPosition;
    public SceneObject? m_chains;

    private Action? m_onInGridAnimationFinished;
    private Action? m_onAnimationFinished;

    /// <summary>As far as the player has seen: one turn can break the chains and open the basket, too.</summary>
    private int m_health;

    private bool IsCaught => m_view!.TileObject!.Health >= 0;

    public void OnDamage(TileObjectView? damagerView, GridViewEventInfo viewEvent)
    {
        // Anything but chained becomes free, so a further hit on a free fish changes nothing.
        m_health = m_health == FishTileObject.Chained ? FishTileObject.InBasket : FishTileObject.Free;
        UpdateSkin();
    }

    public void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished)
    {
        m_onInGridAnimationFinished = onInGridAnimationFinished;
        m_onAnimationFinished = onAnimationFinished;
        if (m_view!.IsInWaterOrWaterVortexTile)
            FlyToObjectivesPanel(m_animFlyAway);
        else
            JumpToPond();
    }

    /// <summary>Four points of a curve: start, the end's control point, the start's, and the end.</summary>
    public static Vector3[] MakeFlyAwayPath(Vector3 start, Vector3 target)
    {
        // From X 0 to X 10 the control point is the start plus (10, 10). From 5 to 4 the bow would
        // be -1, which is nearly straight, so it becomes 2 and swings away from the target first.
        float bow = target.X - start.X;
        if (MathF.Abs(bow) < LeastBow)
            bow = LeastBow;
        return [start, target, start + new Vector3(bow, bow, 0), target];
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnDamage = OnDamage;
        view.OnDisappear = OnDisappear;
        view.OnTileHighlighted = OnTileHighlighted;
        view.OnTileUnhighlighted = OnTileUnhighlighted;
        // Taken from MaxHealth rather than Health, since m_health has to start where the player
        // first sees the piece.
        m_health = view.TileObject!.MaxHealth;
        UpdateSkin();
    }

    private void UpdateSkin()
    {
        Animation?.SetSkin(m_health == FishTileObject.Free ? "DUCK_ALONE" : "DUCK_IN_CAGE");
        m_chains?.SetActive(m_health == FishTileObject.Chained);
        Animation?.SetSetupPose();
    }

    private void OnTileHighlighted(TileObject.Type type)
    {
        if (!IsCaught)
            return;
        m_view!.OnStopActivities();
        Animation?.SetAnimation(0, m_animHappyInCage, true);
    }

    private void OnTileUnhighlighted()
    {
        if (IsCaught)
            m_view!.OnStartIdle();
    }

    private void JumpToPond()
    {
        Animation?.PlayAnimation(m_animLoopJumpToPool, true);
        // A level without a pond skips the jump, and the grid is told during the flight instead.
        if (World.Scenes.FindWithTag("DuckTarget") is not { } pond)
        {
            FlyToObjectivesPanel(m_animFlyAway);
            return;
        }

        var target = pond.Transform.Position;
        Transform.LocalPosition = Transform.LocalPosition with { Z = target.Z };
        // Read after the depth has changed, so the move below keeps the new Z. X goes halfway:
        // from 4 towards a pond at 10 it lands at 7.
        var place = Transform.Position;
        Object.Move(new Vector3(target.X + (place.X - target.X) * 0.5f, target.Y, place.Z), m_jumpToPondDuration)
            .SetEase(Ease.InSine).OnComplete(OnReachedPond);
    }

    private void OnReachedPond()
    {
        if (m_waterSplashEffect.CopyAt((m_waterSplashEffectPosition ?? Object).Transform.Position) is { } splash)
            splash.Transform.LocalAngles = TileObjectView.LyingFlat;

        // The grid hears at the splash already; the later calls in the flight find the callback
        // gone.
        TellInGrid();
        Play(m_animIdleActivityInWater, () => FlyToObjectivesPanel(m_animFlyAwayFromPool));
    }

    private void FlyToObjectivesPanel(string animation)
    {
        PostSound("rescueduck_saved");
        m_view!.DisableWave();
        Animation?.PlayAnimation(animation, true, null, null, false);
        if (GameHUD.Instance?.m_objectivesPanel?.GetRescueDuckObjective() is not { } goal)
        {
            Leave();
            return;
        }

        FlyingLevelGoal.Lift(Object);
        var start = Transform.Position;
        var target = goal.Transform.Position with { Z = start.Z };
        Object.MovePath(MakeFlyAwayPath(start, target), m_flyAwayDuration).OnComplete(Leave);
        float half = m_flyAwayDuration * 0.5f;
        // Grows to double size in the first half of the flight and shrinks back in the second, so
        // a duration of 1 second turns at 0.5.
        Object.ScaleTo(2, half).OnComplete(() =>
        {
            TellInGrid();
            Object.ScaleTo(1, half);
        });
    }

    private void Leave()
    {
        TellInGrid();
        m_onAnimationFinished?.Invoke();
        Object.Remove();
    }

    private void TellInGrid()
    {
        m_onInGridAnimationFinished?.Invoke();
        // Forgotten once called, which lets Leave come here again without telling the grid twice.
        m_onInGridAnimationFinished = null;
    }
}
