using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game;

public sealed partial class GameStage
{
    /// <summary>What popups tell the others, and whatever else a test listens to.</summary>
    public readonly List<string> Sent = [];

    public PopupManager Popups => PopupManager.Instance!;

    public T Get<T>() where T : PopupBase => Popups.GetPopup<T>()!;

    /// <summary>Only popups, and of them only the common ones and these.</summary>
    public GameStage StartPopups(params PopupTemplate[] more) => Prepare(() =>
    {
        Begin();
        StartSounds();
        PopupManager.TemplateWith(
        [
            PopupGenericError.Template, PopupWait.Template, PopupAcceptDialog.Template, PopupWhatsNew.Template, .. more,
        ]).Make();
        Listen(Events.OpenPopup, Events.ClosePopup, Events.OverlayPopupOpened, Events.OverlayPopupClosed, Events.BackButtonPressed,
            Events.InGameTransitionFillsScreen, Events.InGameTransitionFinished);
        World.Step();
    });

    /// <summary>The longest slide and the frame after it.</summary>
    public void Settle() => World.StepSeconds(0.55);

    public void Listen(params Events[] ids)
    {
        foreach (var id in ids)
            EventManager.Connect(id, () => Sent.Add(id.ToString()));
    }

    /// <summary>What a widget of the popup says, found by its name.</summary>
    public string Text(PopupBase popup, string name) =>
        popup.Object.FindDeep(name)!.GetBelow<Label>(includeHidden: true)!.Text;

    public void Tap(PopupBase popup, string name) => Tap(popup.Object.FindDeep(name)!.Rect);
}
