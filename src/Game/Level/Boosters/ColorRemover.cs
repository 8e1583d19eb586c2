using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>
/// The brush that takes a colour off the board. It charges, sends a beam to the chosen piece and then to all like it, the nearest
/// first. The rules hear of it only when the show is over.
/// </summary>
public sealed partial class ColorRemover : Component
{
    private const float SecondsAfterLastLaser = 0.75f;
    private const float DisappearSeconds = 0.25f;
    private const float InvisibleSeconds = 0.1f;

    private readonly List<ColorRemoverLaser> m_lineRenderers = [];
    private readonly List<GameOverlayHighlighter> m_highlighters = [];

    public Action? m_onColorRemoverFinished;
    public Vector3 m_offsetFromTarget;
    public float m_moveTimeToTopOfTarget = 0.3f;
    public float m_delayTimeBeforeShootingLaser = 0.6f;
    public float m_timeBetweenShootingLasers = 0.0625f;
    public IntVec2 m_hitTile;

    private static GridView View => LevelManager.Instance!.m_gridView;

    public void UseColorRemover(IntVec2 cell)
    {
        AudioWrapper.Instance.PostEvent("booster_colorremover_charge");
        m_hitTile = cell;
        GoToHit();
        var grid = LevelManager.Instance!.Grid!;
        var target = ColorRemoverButton.FindChosen(grid, cell)!;
        var others = grid.GetTileObjects().FindAll(piece => piece != target && !piece.IsDisposed && piece.TileObjectType == target.TileObjectType);
        Lift(target);
        others.ForEach(Lift);
        GameOverlay.Instance?.ShowOverlay();
        foreach (var highlighter in m_highlighters)
            highlighter.SetLayer("Overlay", 1);
        EventManager.SendSimpleEvent(Events.ColorRemoverStarted);
        StartRoutine(PowerUpEffectAnimation(target, others));
    }

    /// <summary>The level begins anew: nothing of the show may stay.</summary>
    public void Abort()
    {
        StopAllRoutines();
        DestroyLineRenderers();
        m_animator?.Play("Invisible");
        if (m_highlighters.Count > 0)
            ShowBoardAgain();
    }

    public void GoToIdle() => Go("Invisible", "IsIdle");

    public void GoToHit() => Go("Idle", "IsHit");

    public void GoToActivate() => Go("Hit", "IsActive");

    public void GoToDisappear()
    {
        DestroyLineRenderers();
        Go("Active", "IsDisappear");
    }

    public void GoToInvisible()
    {
        DestroyLineRenderers();
        Go("Disappear", "IsInvisible");
    }

    public void SetLightColor(Color color)
    {
        if (m_glowSpriteRenderer != null)
            m_glowSpriteRenderer.Color = color;
    }

    public void SetColor(Color color) => SetLightColor(color);

    public void SetLightRayColors(Color color)
    {
        foreach (var ray in m_lightRays)
            ray.Color = color;
    }

    public void Reset()
    {
        SetLightColor(Color.White);
        SetLightRayColors(Color.White);
    }

    public void ShootLaser(Vector3 start, Vector3 target, Color color)
    {
        var laser = m_colorRemoverLaserTemplate.Copy<ColorRemoverLaser>(Object);
        laser.ShootLaser(start, target, color);
        m_lineRenderers.Add(laser);
    }

    public void DestroyLineRenderers()
    {
        for (int i = m_lineRenderers.Count - 1; i >= 0; i--)
            m_lineRenderers[i].Object.Remove();
        m_lineRenderers.Clear();
    }

    public IEnumerator ResetLasers(float time)
    {
        float pause = time / Math.Max(1, m_lineRenderers.Count);
        while (m_lineRenderers.Count > 0)
        {
            m_lineRenderers[^1].Object.Remove();
            m_lineRenderers.RemoveAt(m_lineRenderers.Count - 1);
            yield return Wait.Seconds(pause);
        }
    }

    public void MoveToPosition(TileObject piece)
    {
        if (View.GetTileObjectView(piece) == null)
            return;
        var place = View.GetTilePosition(piece.TileX, piece.TileY, 0) + m_offsetFromTarget;
        Object.Move(place with { Z = Transform.Position.Z }, m_moveTimeToTopOfTarget).SetEase(Ease.InQuart);
    }

    private IEnumerator PowerUpEffectAnimation(TileObject target, List<TileObject> others)
    {
        yield return null;
        GoToActivate();
        int place = target.TileObjectType - TileObject.Type.Matchable1;
        var color = place >= 0 && place < m_colorBallLights.Count ? m_colorBallLights[place] : Color.White;
        SetLightColor(color);
        yield return Wait.Seconds(m_delayTimeBeforeShootingLaser);

        if (Strike(target, color))
        {
            yield return Wait.Seconds(m_timeBetweenShootingLasers);
            SetTileObjectHighlight(target);
            others.Sort((one, other) => Distance(one).CompareTo(Distance(other)));
            foreach (var piece in others)
            {
                if (!Strike(piece, color))
                    continue;
                yield return Wait.Seconds(m_timeBetweenShootingLasers);
                SetTileObjectHighlight(piece);
            }
        }

        yield return Wait.Seconds(SecondsAfterLastLaser);
        GoToDisappear();
        yield return Wait.Seconds(DisappearSeconds);
        GoToInvisible();
        yield return Wait.Seconds(InvisibleSeconds);

        AudioWrapper.Instance.PostEvent("booster_colorremover_activate");
        View.ForEachTileObject((piece, view) =>
        {
            if (piece.TileObjectType != target.TileObjectType)
                return;
            view.SetColorRemoverDestroyEnabled(false);
            view.SetColorRemoverExplode();
        });
        m_onColorRemoverFinished?.Invoke();
        ShowBoardAgain();

        float Distance(TileObject piece) => Vector2.DistanceSquared(new Vector2(piece.X, piece.Y), new Vector2(target.X, target.Y));
    }

    /// <summary>What is carried is struck where its carrier stands; false when there is nothing to be seen.</summary>
    private bool Strike(TileObject piece, Color color)
    {
        if (View.GetTileObjectView(piece.IsLuggage ? piece.Owner : piece) is not { TileObject: { } struck } view)
            return false;
        ShootLaser(m_tip.Position, View.GetTilePosition(struck.TileX, struck.TileY, 0) with { Z = 0 }, color);
        var own = View.GetTileObjectView(piece) ?? view;
        own.SetColorRemoverSelectionEnabled(false);
        own.SetColorRemoverDestroyEnabled(true);
        own.CreateColorRemoverHitEffect();
        return true;
    }

    private static void SetTileObjectHighlight(TileObject lit)
    {
        var grid = LevelManager.Instance!.Grid!;
        for (int z = 0; z < grid.GetTileObjectCount(lit.TileX, lit.TileY); z++)
        {
            if (grid.GetTileObject(lit.TileX, lit.TileY, z) is { } piece && piece.TileObjectType == lit.TileObjectType)
                View.GetTileObjectView(piece)?.OnTileHighlighted(lit.TileObjectType);
        }
    }

    private void Lift(TileObject piece)
    {
        if (View.GetTileObjectView(piece)?.Get<GameOverlayHighlighter>() is { } highlighter)
            m_highlighters.Add(highlighter);
    }

    private void ShowBoardAgain()
    {
        EventManager.SendSimpleEvent(Events.ColorRemoverEnded);
        GameOverlay.Instance?.HideOverlay();
        foreach (var highlighter in m_highlighters)
        {
            if (highlighter.IsAlive)
                highlighter.ResetLayers();
        }

        m_highlighters.Clear();
    }

    private void Go(string from, string trigger)
    {
        if (m_animator?.GetState() == from)
            m_animator.SetTrigger(trigger);
    }
}
