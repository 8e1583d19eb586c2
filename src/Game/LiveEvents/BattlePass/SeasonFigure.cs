using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The stamp that goes up and down on the pass's screens.</summary>
internal static class SeasonFigure
{
    public static void WearSeason(this Figure figure)
    {
        if (GameData.Instance?.BattlePassSkeletonDataAsset?.Split('/') is not [var rig, var skin])
            return;
        figure.Load(rig, skin);
        figure.SetAnimation(0, "animation", true);
    }
}
