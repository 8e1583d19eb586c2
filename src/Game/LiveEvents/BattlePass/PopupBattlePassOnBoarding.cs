using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>How the pass works, in three lines.</summary>
public sealed class PopupBattlePassOnBoarding : PopupBase
{
    private const float BeforeDoubler = 0.25f;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBattlePassOnBoarding>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, spacing: 26);
        AddLine(made, "battlepass/token", "TID_BP_INFO_STAMPS");
        AddLine(made, "battlepass/chest", "TID_BP_INFO_GIFTS");
        AddLine(made, "battlepass/icon", "TID_BP_INFO_PREMIUM");
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnClickGotIt, width: 440);
        made.AddTitle("TID_BATTLEPASS_TITLE", 680);
    });

    public void OnClickGotIt()
    {
        if (!IsOpened)
            return;
        Sounds.ButtonPress();
        Close();
        if (MiniEventManager.Instance?.BattlePassLogic is { IsFreeTokenDoublerWaiting: true })
            PopupManager.Instance!.Object.Delay(BeforeDoubler, static () => PopupManager.Instance!.GetPopup<PopupBPTokenDoublerFTUE>()?.Open());
    }

    public override void OnBackButtonPress() => OnClickGotIt();

    public override void OnOverlayTapped() => OnClickGotIt();

    private static void AddLine(SceneObject made, string picture, string textId)
    {
        var line = made.AddPicture(textId, "ui/panel_inner").Sized(820, 230).Object;
        line.AddPicture("Picture", picture).Anchor(0, 0.5f).At(130, 0).Sized(180, 180).PreserveAspect = true;
        var text = line.AddText("Text", textId, 46, Kit.Brown).Fill(250, 20, 34, 20);
        text.Align = TextAlign.Left;
        text.BestFit = true;
    }
}
