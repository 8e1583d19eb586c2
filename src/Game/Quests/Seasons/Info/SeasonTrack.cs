using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>How far the campaign's quests have brought the player towards its great chest.</summary>
public sealed partial class SeasonTrack : Component
{
    /// <summary>Readable on light and on dark ground.</summary>
    private const string WarningColor = "#F0862E";

    public static string GetChestCounter(int current, int total) =>
        StringUtils.Format(Localizer.Localize("TID_X_QUESTS"), $"{current}/<color={WarningColor}>{total}</color>");
}
