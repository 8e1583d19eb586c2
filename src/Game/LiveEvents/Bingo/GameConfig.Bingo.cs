/*
 * Gives the shell price and the amount per purchase from the master configuration, with 20 and 3
 * as initial values.
 */
namespace Plumora.Game.Player;

public sealed partial class GameConfig
{
    public static int BingoShellPrice => MasterConfig.bingoShellPrice;
    public static int BingoShellAmountPerBuy => MasterConfig.bingoShellAmountPerBuy;

    public sealed partial class MasterConfigurationData
    {
        public int bingoShellPrice = 20;
        public int bingoShellAmountPerBuy = 3;
    }
}
