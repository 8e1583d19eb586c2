using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>How the pass works.</summary>
public sealed class PopupBattlePassOnBoarding : PopupExplanation
{
    private const float BeforeDoubler = 0.25f;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBattlePassOnBoarding>(static popup => popup.Dress(
        GameData.BattlePassTitleId,
        (GameData.Instance?.BattlePassTokenSprite, "TID_BP_INFO_STAMPS"),
        (GameData.Instance?.BattlePassChestSprite, "TID_BP_INFO_GIFTS"),
        (GameData.Instance?.BattlePassIconSprite, "TID_BP_INFO_PREMIUM")));

    public void OnClickGotIt()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        Close();
        if (BattlePassLogic.Running is { IsFreeTokenDoublerWaiting: true })
            PopupManager.Instance!.Object.Delay(BeforeDoubler, static () => PopupManager.Instance!.GetPopup<PopupBPTokenDoublerFTUE>()?.Open());
    }

    public override void OnBackButtonPress() => OnClickGotIt();

    public override void OnOverlayTapped() => OnClickGotIt();

    protected override void OnRead() => OnClickGotIt();
}
