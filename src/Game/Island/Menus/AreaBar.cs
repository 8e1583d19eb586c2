using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>How far the player has come through the levels of one room, and who moves in on the way.</summary>
public sealed partial class AreaBar : Component
{
    public float FillDuration { get; init; } = 1;

    public void UpdateAreaBar(RoomData room)
    {
    }

    public void SetComplete(bool isShown)
    {
    }

    /// <summary>Runs on to a level; below 0 to the one that the player has reached.</summary>
    public void AnimateProgress(int level)
    {
    }

    public void AnimateComplete()
    {
    }

    /// <summary>The step that the last win has brought has flown here.</summary>
    public void OnTokenRecieved() => AnimateProgress(-1);
}
