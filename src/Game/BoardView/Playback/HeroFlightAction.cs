/*
 * Keeps the clock of a hero's flight, which subclasses draw in their own way. TakeOff puts the
 * view on the first cell, notes the start time and sets the timer that completes the action;
 * Update then turns elapsed time into passed cells, and CurrentTime adds them to the event's
 * timestamp. Subclasses must settle m_timePerTile before TakeOff, since the timer and the cell
 * count both depend on it.
 */
using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>
/// A hero on its way over the board. It tells how many cells it has passed, so that what it hits breaks when it gets there.
/// </summary>
public abstract class HeroFlightAction(TileObjectView view, GridViewEventInfo viewEvent) : GridObjectAction(view, viewEvent)
{
    private float m_startTime;
    private int m_tilesPassed;

    protected float m_timePerTile = Stage.m_defaultHeroTimePerTile;

    /// <summary>
    /// With timestamp 40 and 0.1 s per tile, 0.35 s of flight gives 43, as the fraction is cut off.
    /// Once completed, the action no longer paces the playback.
    /// </summary>
    public override int CurrentTime => m_isCompleted ? -1 : m_viewEvent.m_timestamp + m_tilesPassed;

    protected List<IntVec2> Path => m_viewEvent.m_path!;

    /// <summary>Seconds until the hero is at the last cell.</summary>
    protected float FlightTime => m_timePerTile * (Path.Count - 1);

    public override void Update() => m_tilesPassed = (int)((m_view!.World.Time.Time - m_startTime) / m_timePerTile);

    /// <summary>
    /// The first entry for the hero's type wins; null leaves the choice of a default to the
    /// subclass.
    /// </summary>
    protected float? AuthoredTimePerTile
    {
        get
        {
            foreach (var pair in Stage.m_heroesTimePerTile)
            {
                if (pair.tileObjectType == m_viewEvent.m_tileObject!.TileObjectType)
                    return pair.value;
            }

            return null;
        }
    }

    protected void TakeOff()
    {
        var view = m_view!;
        var start = Path[0];
        view.DisableWave();
        view.Transform.LocalPosition = TileObjectView.GetTileObjectViewPosition(start.x, start.y, 0, 0, view);
        // This timer completes the action, not the tween that moves the view, so the two may end
        // at different times.
        view.World.Tweens.Delay(null, FlightTime, CompleteAnimation);
        m_startTime = view.World.Time.Time;
    }

    protected void Announce()
    {
        var type = m_viewEvent.m_tileObject!.TileObjectType;
        PostSound("hero_execute");
        Stage.Notes.OnLaunch();
        foreach (string sound in GetSounds(type))
            PostSound(sound);
        if (m_viewEvent.m_tileObject is not HeroTileObject { IsOriginal: true })
            return;
        // With an open goal the event waits for the flying goal's callback; otherwise it goes out
        // immediately.
        if (HeroGoals.Find(type) is { } goal)
            m_view!.SpawnFlyingLevelGoal(goal.Object, Tell);
        else
            Tell();

        void Tell() => EventManager.SendEvent(new HeroLaunchedEvent { tileObjectType = type });
    }

    private static string[] GetSounds(TileObject.Type type) => type switch
    {
        TileObject.Type.Hero1 => ["pyrra_dash_execute"],
        TileObject.Type.Hero2 => ["thudra_dash_execute", "thudra_dash_explode"],
        TileObject.Type.Hero3 => ["vexel_dash_execute"],
        TileObject.Type.Hero4 => ["glint_dash_execute", "glint_dash_execute_sfx"],
        TileObject.Type.HeroHuge1 => ["hulvar_dash_execute"],
        _ => ["ui_select"],
    };
}
