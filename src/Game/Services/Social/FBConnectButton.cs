using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Offers to keep the progress with a social account, from screens other than the settings.</summary>
public sealed class FBConnectButton : Component
{
    public required Button Button { get; init; }

    /// <summary>What a player who thinks better of it sees next.</summary>
    public Action? OnCancelled { get; init; }

    public event Action? m_onFlowFinished;

    public static bool CanConnect =>
        Hatch.Services is { IsLoggedIn: true, IsFBConnected: false, IsLoginInProgress: false } && Hatch.IsOnline && !FBConnectUIFlow.IsActive;

    protected override void OnCreate() => Button.Clicked += OnClick;

    protected override void Tick() => Button.Interactable = CanConnect;

    /// <summary>Hosted where it outlives this button.</summary>
    public void OnClick() => PopupManager.Instance!.StartRoutine(Connect());

    private IEnumerator Connect()
    {
        var popups = PopupManager.Instance!;
        popups.CloseAllPopups();
        while (popups.IsAnyPopupOpen || popups.IsAnyPopupOpening)
            yield return null;
        Sounds.ButtonPress();
        var info = popups.GetPopup<PopupFBInfo>()!;
        info.UpdateModel(OnCancelled, () => popups.StartRoutine(WaitForFlow()), null);
        info.Open();
    }

    private IEnumerator WaitForFlow()
    {
        GameManager.Instance!.AllowRebooting = false;
        while (FBConnectUIFlow.IsActive)
            yield return null;
        m_onFlowFinished?.Invoke();
        GameManager.Instance!.AllowRebooting = true;
    }
}
