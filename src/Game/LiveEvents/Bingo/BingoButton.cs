using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads to the card, and counts the shells.</summary>
public sealed class BingoButton : EventButton
{
    public static Template Template { get; } = Make<BingoButton>("Bingo", "pieces/token_bingo", dress: static button => button.AddCountdown(QuestConfig.MiniEventType.Bingo));

    public override void OnPressed()
    {
        Sounds.ButtonPress();
        GameAnalytics.UIAction("bingo_icon", "click", "open_bingo", "from_island_menus");
        PopupManager.Instance!.GetPopup<PopupMiniEventBingo>()?.Open(PopupMiniEventBingo.Host, PopupMiniEventBingo.HostsOwnOutfit, showTutorial: false);
    }

    public void UpdateBadge() => Badge.Show(MiniEventManager.Instance is { IsBingoRunning: true } ? BingoLogic.TokenCount : 0);

    public IEnumerator CoPlayEntryEvent()
    {
        yield return CoShowGain(GameManager.Instance!.CollectedBingoToken);
        UpdateBadge();
    }

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor(this, Events.InventoryUpdate, UpdateBadge);
        if (!IsComingHomeFromWin)
            UpdateBadge();
    }
}
