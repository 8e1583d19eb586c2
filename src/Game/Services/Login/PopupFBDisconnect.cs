using Lumet;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>Asks once more before an account is unlinked, and stays until that is done.</summary>
public sealed class PopupFBDisconnect : PopupBase
{
    private Action? m_onCancel;
    private Action? m_onDisconnect;
    private bool m_isDisconnecting;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupFBDisconnect>(popup =>
    {
        var made = popup.DressQuestion("TID_DISCONNECT_TITLE", "services/cloud", "TID_DISCONNECT_TEXT");
        made.AddPerchedBird("vexel", -384, "SCARED");
        made.AddTextButton("Disconnect", "TID_DISCONNECT_BUTTON", popup.OnDisconnect, "red", 560);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public void UpdateModel(Action? onCancel, Action? onDisconnect)
    {
        m_onCancel = onCancel;
        m_onDisconnect = onDisconnect;
    }

    public override void OnCloseButtonPressed() => OnBackButtonPress();

    public override void OnBackButtonPress()
    {
        if (m_isDisconnecting || !IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        Close(m_onCancel);
    }

    public void OnDisconnect()
    {
        Log.Info("OnDisconnect: " + m_isDisconnecting);
        if (m_isDisconnecting || Hatch.Services is not { } services)
            return;
        if (services.IsFBConnected)
        {
            m_isDisconnecting = true;
            Log.Info("Disconnecting from FB");
            services.StartRoutine(services.RemoveNetwork(NetworkProvider.ProviderFacebook, OnFacebookRemoved));
        }
        else if (services.IsAppleConnected)
        {
            m_isDisconnecting = true;
            Log.Info("Disconnecting from SIWA");
            PopupManager.Instance!.GetPopup<PopupWait>()!.Open(showText: false, showSpinner: true);
            AppleSigninManager.Instance!.Disconnect(isOk =>
            {
                Log.Info("Disconnected from SIWA, was ok = " + isOk);
                AccountWelcome.CloseWait();
                Finish(isOk);
            });
        }
    }

    private void OnFacebookRemoved(bool isRemoved)
    {
        if (!isRemoved)
        {
            // Still linked: whoever told the server otherwise would lose the way back.
            Log.Warning("Remove network failed for Facebook");
            Finish(false);
        }
        else if (GameClient.Instance is { } client)
        {
            client.DisconnectFacebook((error, _) => Finish(error == GameRequestError.NoError));
        }
        else
        {
            Finish(false);
        }
    }

    private void Finish(bool isOk)
    {
        m_isDisconnecting = false;
        if (isOk)
            Close(m_onDisconnect);
        else
            PopupManager.Instance!.GetPopup<PopupGenericError>()!.Open("TID_FB_DISCONNECT_ERROR_DESCRIPTION", "TID_TITLE_NETWORK_ERROR", showCustomerId: true);
    }
}
