using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Announces an off-season that is about nobody.</summary>
public sealed class PopupOffSeasonStatus : PopupSeasonStatusBase
{
    public static PopupTemplate Template { get; } = Make<PopupOffSeasonStatus>("TID_OFF_SEASON_TITLE", "seasons/prizes", static (_, page) => AddWords(page, "TID_OFF_SEASON_START"));
}
