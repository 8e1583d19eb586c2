/*
 * Ties the raid to the rest of the game: its island button, its token picture, the stake shown
 * from a raid level, and two debug tools. What belongs to a level asks IsInRaid first and gives
 * null or does nothing in other modes. The debug tools change the player's state through Inventory
 * operations and then call for the player's status.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>What the raid shows on the island and around its levels.</summary>
public sealed class RaidFeature : Feature, IBeforeLevel, IAtStake, IHasIslandButtons, IHasEventTools
{
    private const string TokenPicture = "pieces/token_raid";

    int IPlace<IBeforeLevel>.Number => 40;

    int IPlace<IAtStake>.Number => 80;

    int IPlace<IHasIslandButtons>.Number => 80;

    int IPlace<IHasEventTools>.Number => 50;

    /// <summary>
    /// Whether the button is to be seen is asked through the delegate, not settled when the list is
    /// made.
    /// </summary>
    public IEnumerable<IslandButton> IslandButtons =>
        [new(IslandButton.Place.Events, RaidButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.RaidEvent)) { StaysAtHome = true }];

    public Sprite? Token => IsInRaid ? Pictures.Get(TokenPicture) : null;

    /// <summary>
    /// False as well while there is no GameManager.
    /// </summary>
    private static bool IsInRaid => GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Raid };

    /// <summary>The map comes back when the player does.</summary>
    public void MakeWay()
    {
        if (IsInRaid && PopupManager.Instance is { } popups && popups.HasPopup<PopupMiniEventRaid>())
            popups.GetPopup<PopupMiniEventRaid>()!.Hide();
    }

    /// <summary>
    /// Needs all three: raid mode, a raid still running and at least one collected token. Otherwise
    /// nothing is at stake and the result is null.
    /// </summary>
    public Stake? GetStake(LevelNotes notes) =>
        IsInRaid && MiniEventManager.Instance is { IsRaidRunning: true } && GameManager.Instance is { CollectedRaidToken: > 0 and var tokens }
            ? new Stake(PopupOutOfTurns.MakeRow("Raid", TokenPicture, tokens))
            : null;

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        panel.AddButton(page, "Add 100 raid tokens", static () => Send(new Inventory.OperationUpdateRaidToken(100)), isLeftColumn: false);
        panel.AddInputButton(page, "Raid level", "16", static text =>
        {
            // The panel counts levels from 1, the road from 0. Text that isn't a whole number is
            // ignored.
            if (int.TryParse(text, CultureInfo.InvariantCulture, out int level))
                Walk(level - 1);
        });
    }

    /// <summary>Nobody leaps: each level on the way is told as won. Behind the main road the count goes on along the other.</summary>
    private static void Walk(int place)
    {
        if (MiniEventManager.Instance?.RaidLogic is not { } logic)
            return;
        // How many wins are missing. From index 10, an entered 16 gives place 15 and five wins. A
        // place already passed gives zero or less, and the loop is skipped.
        int left = place - logic.RaidLevelIndex;
        if (logic.IsRepeatRoad)
            left -= logic.RaidRepeatLevelIndex;
        // Index and road are read anew for each win, so a walk that crosses the end of the main
        // road goes on with the repeat road's numbers.
        for (; left > 0; left--)
            Inventory.Instance!.ApplyOperation(new Inventory.OperationUpdateRaidProgress(logic.GetCurrentLevelIndex() + 1, logic.IsRepeatRoad));
        Send(null);
    }

    /// <summary>
    /// With null it only asks for the status, which lets Walk apply many operations and ask once at
    /// the end.
    /// </summary>
    private static void Send(Inventory.OperationBase? operation)
    {
        if (operation != null)
            Inventory.Instance!.ApplyOperation(operation);
        GameClient.Instance?.PlayerStatus(false, "DebugRaid");
    }
}
