using System.Text;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The bingo card as the rules see it, with a button for each of its shapes: green ones can be claimed.</summary>
internal sealed class BingoPage(DebugPanel panel, SceneObject page)
{
    private static readonly Color s_claimable = new(0, 1, 0), s_notClaimable = new(1, 0, 0);

    private readonly List<Button> m_rewardButtons = [];
    private Label m_info = null!;

    public void Build()
    {
        m_info = DebugPanel.AddInfo(page, "unknown");
        m_info.FontSize = DebugPanel.InfoFontSize;
        Left("Refresh", () => RefreshBingoInfo(-1));
        Left("Open Bingo Popup", static () => PopupManager.Instance!.GetPopup<PopupMiniEventBingo>()?.DebugOpen());
        Left("Add 1 Token", () => AddTokens(1));
        Left("Add 25 Tokens", () => AddTokens(25));
        Left("Open Slot", () => GameClient.Instance?.OpenBingoSlot((error, answer) =>
        {
            if (error == GameRequestError.NoError)
                RefreshBingoInfo(answer!.bingoSlotIndex);
            else
                m_info.Text = error.ToString();
        }));
        foreach (var pattern in Enum.GetValues<QuestConfig.BingoPattern>())
            m_rewardButtons.Add(panel.AddButton(page, "Claim " + pattern, () => Claim(pattern), isLeftColumn: false));
    }

    private void AddTokens(int count)
    {
        Inventory.Instance!.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, null, count));
        GameClient.Instance?.PlayerStatus((_, _) => RefreshBingoInfo(-1), false, "DebugBingo");
    }

    private void Claim(QuestConfig.BingoPattern pattern)
    {
        Log.Info("Claiming pattern " + pattern);
        GameClient.Instance?.ClaimBingoPattern((error, _) =>
        {
            if (error == GameRequestError.NoError)
                RefreshBingoInfo(-1);
        }, pattern);
    }

    private void RefreshBingoInfo(int lastOpenedIndex)
    {
        if (MiniEventManager.Instance?.BingoLogic is not { } logic)
        {
            m_info.Text = "no bingo available";
            return;
        }

        var text = new StringBuilder($"isBingoRunning: {MiniEventManager.Instance.IsMiniEventTypeRunning(QuestConfig.MiniEventType.Bingo)}\n")
            .Append("bingoTokens:   ").Append(Inventory.Instance!.GetItemsByType(Inventory.ItemTypes.BingoToken).FirstOrDefault()?.count.ToString() ?? " 0 ")
            .Append('\n').Append(DebugPanel.Separator);
        for (int row = 0; row < logic.Size; row++)
        {
            text.Append('|');
            for (int cell = row * logic.Size; cell < (row + 1) * logic.Size; cell++)
                text.Append(logic.IsOpened(cell) ? " X " : $"{logic.NumberAt(cell):00}").Append('|');
            text.Append('\n').Append(DebugPanel.Separator);
        }

        text.Append($"lastOpenedIndex: {lastOpenedIndex}\n");
        if (lastOpenedIndex >= 0)
            text.Append($"lastOpenedNumber: {logic.NumberAt(lastOpenedIndex)}\n");
        for (int i = 0; i < m_rewardButtons.Count; i++)
        {
            var pattern = (QuestConfig.BingoPattern)i;
            bool canClaim = logic.CanClaim(pattern);
            text.Append($"{pattern} {canClaim} isClaimed {logic.IsClaimed(pattern)}\n");
            m_rewardButtons[i].Get<Picture>()!.Color = canClaim ? s_claimable : s_notClaimable;
            m_rewardButtons[i].Content!.Object.GetBelow<Label>(includeHidden: true)!.Color = canClaim ? Kit.Brown : Kit.Cream;
        }

        m_info.Text = text.ToString();
    }

    private void Left(string label, Action action) => panel.AddButton(page, label, action);
}
