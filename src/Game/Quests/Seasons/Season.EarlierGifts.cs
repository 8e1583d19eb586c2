namespace Plumora.Game.Quests;

/// <summary>Decorations of seasons that are over. Their screens are gone, so whoever wants them seen claims them by the season.</summary>
public sealed partial class Season
{
    public void ClaimPendingEaster2019Decorations() => ClaimPending("easter_2019_");

    public void ClaimPendingCherryBlossomDecorations() => ClaimPending("cherryblossom_");

    public void ClaimPendingValentinesDecorations() => ClaimPending("valentines_");

    public void ClaimPendingUnderwaterDecorations() => ClaimPending("underwater");

    public void ClaimPendingCountyfairDecorations() => ClaimPending("countyfair_");

    public void ClaimPendingJungleDecorations() => ClaimPending("jungle_");

    public void ClaimPendingPiratesDecorations() => ClaimPending("pirates_");

    public void ClaimPendingBrasswickDecorations() => ClaimPending("brasswick_");

    public void ClaimPendingHalloween2018Decorations() => ClaimPending("halloween_2018_");

    public void ClaimPendingXmas2018Decorations() => ClaimPending("xmas_2018_");

    public void ClaimPendingChineseNewYear2019Decorations() => ClaimPending("chinese_new_year_2019_");

    public void ClaimPendingCherryBlossom2019Decorations() => ClaimPending("cherryblossom_2019_");

    protected override void OnFirstRun() => ClaimPendingEaster2019Decorations();

    /// <summary>Each season gave three.</summary>
    private static void ClaimPending(string season)
    {
        for (int i = 1; i <= 3; i++)
        {
            string id = $"decoration_gift_{season}{i}";
            if (IsDecoItemInInventoryPending(id))
                ClaimPendingDecorationItem(id);
        }
    }
}
