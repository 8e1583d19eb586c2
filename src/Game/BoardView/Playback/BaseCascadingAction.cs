using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>
/// Moves a piece along the cells that it fell through: straight drops in one go, a slide or a hop through a portal each on
/// its own. What the piece shows meanwhile is up to the subclasses.
/// </summary>
public abstract class BaseCascadingAction(TileObjectView? view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private static readonly IntVec2 s_noPortal = new(-1, -1);

    private IntVec2 portalPos = s_noPortal;

    /// <summary>The last cell of the path is reached; only contact and settling are left.</summary>
    public bool IsReachedDestination { get; protected set; }

    /// <summary>What has landed may still bounce.</summary>
    public override bool IsOnlyForShow => m_isCompleted && IsReachedDestination;

    /// <summary>The fall counts as done when the piece has covered half a cell, so that the steps of a cascade overlap.</summary>
    protected static float TimeToPassFirstTime => 0.5f / Stage.m_cascadingInitialSpeed;

    protected TileObjectView Piece => m_view!;

    protected List<IntVec2> Path => m_viewEvent.m_path!;

    protected bool IsFirstTileOutOfGrid => Path[0].y >= Grid.Height;

    protected bool IsFirstTileFromSpawnerTile => GridTile.IsSpawner(Grid.GetTileType(Path[0].x, Path[0].y));

    private static GameGrid Grid => LevelManager.Instance!.Grid!;

    protected virtual IEnumerator MoveVertically(Vector3 from, Vector3 to, bool moveViaPortal) => OneFrame();

    protected virtual IEnumerator MoveDiagonally(Vector3 from, Vector3 to, bool moveViaPortal) => OneFrame();

    protected virtual IEnumerator HandleVerticalContact() => OneFrame();

    protected virtual void OnFallingDownCompleted() =>
        Log.Warning("BaseCascadingAction :: OnFallingDownCompleted should be overriden");

    /// <summary>One fall at a time moves a view: this one begins when the one before has arrived.</summary>
    protected void AfterFallBefore(Action begin)
    {
        Piece.EndHop();
        var before = Piece.CurrentFall;
        Piece.CurrentFall = this;
        if (before is { IsReachedDestination: false })
            Piece.StartRoutine(WaitFor(before, begin));
        else
            begin();
    }

    protected void TellSpawner()
    {
        if (Path.Count > 1)
            Stage.GetTileView(Grid.GetTile(Path[0].x, Path[0].y))?.SpawnerCreatedTileObject();
    }

    /// <summary>A new piece fades in while it comes out from behind the board's rim.</summary>
    protected void ComeIn()
    {
        Piece.FadeIn();
        HideAboveRim();
    }

    protected void ScaleInFromSpawner()
    {
        if (!Piece.IsFromSpawner)
            return;
        Piece.IsFromSpawner = false;
        Piece.ScaleIn();
    }

    protected IEnumerator FallingDown()
    {
        portalPos = s_noPortal;
        Piece.Object.Delay(TimeToPassFirstTime, () => m_isCompleted = true);
        int movementZ = Piece.TileObject is { IsDisposed: false } piece ? piece.MovementZ : 0;
        var cells = Path;
        var positions = new Vector3[cells.Count];
        for (int i = 0; i < positions.Length; i++)
            positions[i] = TileObjectView.GetTileObjectViewPosition(cells[i].x, cells[i].y, m_viewEvent.m_z, movementZ, Piece);

        int last = positions.Length - 1;
        int first = FindVisibleStart();
        if (first > 0)
            Piece.Transform.LocalPosition = positions[first];
        for (int at = first; at < last;)
        {
            int end = FindSegmentEnd(cells, at, out bool isPortal);
            yield return cells[end].x == cells[at].x
                ? MoveVertically(positions[at], positions[end], isPortal)
                : MoveDiagonally(positions[at], positions[end], isPortal);
            IsReachedDestination = end == last;
            bool slidesOn = end < last && (isPortal || cells[end + 1].x != cells[end].x);
            if (!slidesOn)
                yield return HandleVerticalContact();
            Piece.RefreshWave();
            at = end;
        }

        IsReachedDestination = true;
        OnFallingDownCompleted();
    }

    protected IEnumerator Move(Vector3 from, Vector3 to, bool moveViaPortal)
    {
        // Who slides past a corner lies before or behind it all the way, as it will when it has landed.
        if (from.X != to.X)
            from.Z = to.Z;
        float speed = Stage.m_cascadingInitialSpeed;
        float acceleration = Stage.m_cascadingAcceleration;
        var start = from.AsVector2();
        float distance = Vector2.Distance(start, to.AsVector2());

        // Depth follows the row; the speed is that of what is seen.
        var direction = distance > 0.00001f ? (to - from) / distance : Vector3.Zero;
        var transform = Piece.Transform;
        transform.LocalPosition = transform.LocalPosition with { Z = from.Z };
        if (moveViaPortal)
        {
            yield return PortalMoveIn();
        }
        else
        {
            while (true)
            {
                float delta = Piece.World.Time.Delta;
                transform.LocalPosition += direction * speed * delta;
                HideAboveRim();
                speed += acceleration * delta;
                if (Vector2.Distance(start, Piece.PlaceOnBoard) >= distance)
                    break;
                yield return null;
            }
        }

        transform.LocalPosition = to;
        HideAboveRim();
        if (moveViaPortal)
            yield return PortalMoveOut();
    }

    /// <summary>Pieces without a body of their own slide over first and then drop.</summary>
    protected IEnumerator SlideThenDrop(Vector3 from, Vector3 to, bool moveViaPortal)
    {
        yield return null;
        if (moveViaPortal)
        {
            yield return Move(from, to, true);
            yield break;
        }

        var corner = new Vector3(to.X, from.Y, from.Z);
        yield return Move(from, corner, false);
        yield return Move(corner, to, false);
    }

    protected static IEnumerator OneFrame()
    {
        yield return null;
    }

    private static IEnumerator WaitFor(BaseCascadingAction before, Action begin)
    {
        while (!before.IsReachedDestination)
            yield return null;
        begin();
    }

    private void HideAboveRim()
    {
        if (IsFirstTileOutOfGrid && Path.Count > 1)
            Piece.ShowBelow(Path[FindVisibleStart() + 1].y + 0.5f);
    }

    /// <summary>A new piece for a low column shows just above it, not at the height of the tallest one.</summary>
    private int FindVisibleStart()
    {
        int first = 0;
        if (!IsFirstTileOutOfGrid)
            return first;
        while (first + 2 < Path.Count && Path[first + 2].x == Path[0].x && !IsPortalStart(Path[first + 1])
            && Grid.GetTileType(Path[first + 1].x, Path[first + 1].y) == GridTile.Type.PassThrough)
        {
            first++;
        }

        return first;
    }

    private int FindSegmentEnd(List<IntVec2> cells, int at, out bool isPortal)
    {
        isPortal = false;
        int column = cells[at].x;
        int last = cells.Count - 1;
        if (IsPortalStart(cells[at]))
        {
            isPortal = true;
            portalPos = cells[at];
            return at + 1;
        }

        for (int i = at + 1; i < last; i++)
        {
            int next = cells[i + 1].x;
            bool isDone = IsPortalStart(cells[i])
                || Math.Abs(column - next) == 2
                || (cells[i].x != column && next == column)
                || (cells[i].x == column && next != cells[i].x);
            if (isDone)
                return i;
        }

        return last;
    }

    private static bool IsPortalStart(IntVec2 cell) => Grid.IsPortalStart(cell.x, cell.y);

    private IEnumerator PortalMoveIn()
    {
        Piece.Object.MoveLocal(Piece.Transform.LocalPosition + new Vector3(0, -0.5f, -0.03f), 0.03f);
        if (IsHeavy)
        {
            yield return Squash(0.6f, 0.3f, 0.03f);
        }
        else
        {
            yield return Squash(0.9104f, 1.1f, 0.01f);
            yield return Squash(0.85f, 0.3f, 0.02f);
        }

        Stage.GetTileSubTypeView(Grid.GetTile(portalPos.x, portalPos.y))?.SpawnEffectOnObjectPass();
    }

    private IEnumerator PortalMoveOut()
    {
        var exit = Piece.Transform.LocalPosition;
        Piece.Transform.LocalPosition = exit + new Vector3(0, 0.5f, 0);
        Piece.Object.MoveLocal(exit, 0.06f);
        if (IsHeavy)
        {
            yield return Squash(0.7037f, 0.98744f, 0.02f);
            yield return Squash(0.8f, 0.96193f, 0.01f);
            yield return Squash(0.8963f, 0.93643f, 0.01f);
            yield return Squash(1, 1, 0.02f);
        }
        else
        {
            yield return Squash(0.85372f, 1.1f, 0.01f);
            yield return Squash(0.93403f, 0.82266f, 0.03f);
            yield return Squash(1, 1, 0.01f);
            yield return Wait.Seconds(0.01f);
        }

        if (Grid.GetPortalEnd(portalPos.x, portalPos.y) is { } end)
            Stage.GetTileSubTypeView(end)?.SpawnEffectOnObjectPass();
    }

    private bool IsHeavy => Piece.TileObject?.TileObjectType == TileObject.Type.Hero2;

    private IEnumerator Squash(float x, float y, float seconds)
    {
        Piece.Object.ScaleTo(new Vector3(x, y, 1), seconds);
        yield return Wait.Seconds(seconds);
    }
}
