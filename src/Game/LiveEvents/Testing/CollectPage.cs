using System.Collections;
using System.Globalization;
using System.Text;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>How far the collect event has come, and levels that are won with as many tokens as wanted.</summary>
internal sealed class CollectPage(DebugPanel panel, SceneObject page)
{
    private const int UsualTokens = 100;

    private Label m_info = null!;

    private static Inventory Inventory => Inventory.Instance!;

    public void Build()
    {
        panel.AddButton(page, "Open Collect Tokens Popup", static () => PopupManager.Instance!.GetPopup<PopupMiniEventCollect>()?.DebugOpen());
        m_info = DebugPanel.AddInfo(page, "unknown");
        m_info.FontSize = DebugPanel.InfoFontSize;
        panel.AddButton(page, "Refresh", RefreshCollectInfo, isLeftColumn: false);
        panel.AddInputButton(page, "Complete next level with tokens", UsualTokens.ToString(CultureInfo.InvariantCulture), CompleteLevel);
        panel.AddButton(page, "Collect rewards", CollectRewards, isLeftColumn: false);
    }

    private void CompleteLevel(string text)
    {
        if (MiniEventManager.Instance is not { IsCollectEventRunning: true })
        {
            m_info.Text = "Collect event not active";
            return;
        }

        if (GameManager.Instance!.IsInGame)
            return;
        DebugPanel.CompleteNextLevelFromIsland(int.TryParse(text, CultureInfo.InvariantCulture, out int tokens) ? Math.Max(0, tokens) : UsualTokens);
        m_info.Text = "Please refresh";
        PopupManager.Instance!.CloseDebugPanel();
    }

    private void CollectRewards()
    {
        if (Inventory.GetFirstUnclaimedBundleOfType(BundleSource.CollectEvent) is not { } bundle)
            return;
        GachaGiftItem[] items = [.. bundle.items];
        Inventory.ApplyOperation(new Inventory.OperationClaimBundle(bundle.id));
        PopupManager.Instance!.StartRoutine(CoShowRewards(items));
        m_info.Text = "Please refresh";
    }

    private static IEnumerator CoShowRewards(GachaGiftItem[] rewards)
    {
        var unboxer = PopupManager.Instance!.ChestUnboxer;
        unboxer.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
        yield return unboxer.CoGrantRewards(rewards, radial: false);
        unboxer.Cleanup();
    }

    private void RefreshCollectInfo()
    {
        if (MiniEventManager.Instance?.CollectLogic is not { } logic)
        {
            m_info.Text = "no collect event available";
            return;
        }

        var text = new StringBuilder($"EventRunning: {MiniEventManager.Instance.IsMiniEventTypeRunning(QuestConfig.MiniEventType.Collect)}\n")
            .Append($"CurrentTier: {logic.CurrentTier}\nBonusTier: {logic.BonusTier}\nTotalCollectedTokens: {logic.CurrentTokens}\n")
            .Append($"PreviousTokens: {logic.PreviousTokens}\n{DebugPanel.Separator}CurrentCollectedTokens: {GameManager.Instance!.CollectedToken}\n")
            .Append(CultureInfo.InvariantCulture, $"ProgressStart: {logic.ProgressStart}\nProgressEnd: {logic.ProgressEnd}\nProgressPercent: {logic.ProgressPercent * 100}%\n")
            .Append(DebugPanel.Separator);
        if (Inventory.GetUnclaimedBundlesOfType(BundleSource.CollectEvent) is { Count: > 0 } bundles)
            text.Append($"ClaimableRewards: {bundles.Count}\nBundleId:\n").Append(string.Concat(bundles.Select(static bundle => $"- {bundle.id}\n")));
        m_info.Text = text.ToString();
    }
}
