using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

public sealed class CompetitionsFeature : Feature, IHasManagers, IHasRecords
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<LeagueCycleManager>(), Template.Of<PeakLeagueManager>()];

    int IPlace<IHasRecords>.Number => 30;

    /// <summary>Leagues come with the server's next answer.</summary>
    public void Load(PlayerRecords player)
    {
        player.PeakLeague = null;
        LeagueCycleManager.Instance?.Load();
    }

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status)
    {
        if (status.peakInfo != null)
            player.PeakLeague = status.peakInfo;
        else if (World.CurrentOrNone != null)
            Log.Info("Peak league info is null");
    }

    public void Tell(PlayerRecords player, PlayerStatusResponse known) => known.peakInfo = player.PeakLeague;
}
