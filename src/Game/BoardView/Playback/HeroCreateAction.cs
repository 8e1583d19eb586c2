/*
 * Adds the hero's view to the stage when the action is constructed, not when it starts; starting
 * it only plays the sound and completes it.
 */
namespace Plumora.Game.BoardView;

/// <summary>A hero appears on the board.</summary>
public sealed class HeroCreateAction : GridObjectAction
{
    public HeroCreateAction(TileObjectView? view, GridViewEventInfo viewEvent)
        : base(view, viewEvent) =>
        m_view = Stage.AddTileObjectView(viewEvent.m_tileObject!, viewEvent.m_position, true);

    protected override void OnStart()
    {
        PostSound("hero_appear");
        CompleteAnimation();
    }
}
