using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>One button to connect an account, or to part with it again.</summary>
public sealed partial class PopupSettings
{
    private static bool CanReachServices => Services is { IsLoggedIn: true } && Hatch.IsOnline;

    public void OnConnectButtonPressed()
    {
        Sounds.ButtonPress();
        // The account may bring another player, whose name and picture aren't those chosen here.
        SendProfile();
        var info = PopupManager.Instance!.GetPopup<PopupFBInfo>()!;
        info.UpdateModel(null, null, UpdateAfterFlow);
        info.Open();
    }

    /// <summary>The disconnect button.</summary>
    public void OnFacebookTapped()
    {
        Sounds.ButtonPress();
        var disconnect = PopupManager.Instance!.GetPopup<PopupFBDisconnect>()!;
        // Apple's account is unlinked by the popup itself.
        disconnect.UpdateModel(null, Services is { IsAppleConnected: true } ? null : static () => Services?.DisconnectFB());
        disconnect.Open();
        Close();
    }

    public void UpdateFacebookButtons()
    {
        string appleUserId = Services?.AppleUserId ?? "";
        bool isFacebook = Services?.IsFBConnected ?? false, isApple = Services?.IsAppleConnected ?? false;
        bool isConnected = isFacebook || isApple || appleUserId.Length > 0;
        Log.Info($"UpdateFacebookButtons - Hatch.Services.IsFBConnected:{isFacebook},Hatch.Services.IsAppleConnected:{isApple},"
            + $"Hatch.Services.AppleUserId:{appleUserId},lastAppleUserId:{World.Settings.GetText("LastAppleUserId")} -> fbConnected= {isConnected}");
        m_facebookConnectButton.Object.SetActive(!isConnected);
        m_facebookDisconnectButton.Object.SetActive(isConnected);
        m_facebookConnectButton.Interactable = m_facebookDisconnectButton.Interactable = CanReachServices;
        UpdateConnectButtonByConsents();
    }

    private void UpdateConnectButtonByConsents()
    {
        bool isAllowed = Services?.AC_IsLogin3rdPartyEnabled ?? true;
        m_facebookConnectButton.Rect.SetScale(isAllowed ? 1 : 0);
    }

    private void UpdateAfterFlow()
    {
        if (IsAlive && !IsClosed)
            UpdateFacebookButtons();
    }

    private void OnLogin()
    {
        Sounds.ButtonPress();
        UpdateFacebookButtons();
        m_customerIdText.Text = CustomerText.Describe();
    }
}
