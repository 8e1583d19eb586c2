using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Announces an off-season that is about nobody.</summary>
public sealed class PopupOffSeasonStatus : PopupSeasonStatusBase
{
    public static PopupTemplate Template { get; } = Make<PopupOffSeasonStatus>("TID_OFF_SEASON_TITLE", "seasons/prizes", static (_, page) =>
    {
        var stage = StageOf(page);
        stage.AddPicture("Gift", "icons/present").At(-214, -112).Sized(190, 190);
        stage.AddPicture("Hat", "icons/outfit").At(216, -118).Sized(190, 190);
        stage.AddPicture("Chest", "icons/chest_off_season_grand").At(0, -50).Sized(350, 350).Breathing().PreserveAspect = true;
        AddWords(page, "TID_OFF_SEASON_START");
    });
}
