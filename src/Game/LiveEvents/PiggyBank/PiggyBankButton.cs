using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>Leads to the piggy bank.</summary>
public sealed class PiggyBankButton : EventButton
{
    public static Template Template { get; } = Make<PiggyBankButton>("Piggy bank", "piggybank/button", dress: static button => button.AddCountdown(QuestConfig.MiniEventType.PiggyBank));

    public override void OnPressed() => OnClickPiggyBankButton();

    public void OnClickPiggyBankButton()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupPiggyBank>()?.Open();
    }
}
