using Plumora.Backend.Players;
using Plumora.Game.Player;

namespace Plumora.Backend.Quests;

/// <summary>Testers dig whole fields at once, where players ask for each cell.</summary>
internal sealed class TestedDigsHost : FeatureHost
{
    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (visit.Settings.HasCheats && operation is Inventory.OperationDig dig && visit.Own<CampaignBook>().Running is { IsDig: true } quest
            && quest.data.id == dig.questId && dig.cellDig < quest.cells.Length)
        {
            quest.Objective.fieldBits |= 1L << dig.cellDig;
        }
    }
}
