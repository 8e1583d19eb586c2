namespace Plumora.Game.Player;

public sealed partial class Inventory
{
    public class OperationUpdateBattlePassProgress : OperationReport
    {
        public OperationUpdateBattlePassProgress() => action = "UpdateBattlePassProgress";
    }
}
