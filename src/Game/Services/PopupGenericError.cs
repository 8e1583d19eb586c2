using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Tells the player of a failure. The flow that failed goes on from the callback, once the popup has closed.</summary>
public sealed partial class PopupGenericError : PopupBase
{
    private const string DefaultButton = "TID_BUTTON_OK";

    private Label m_title = null!;
    private Label m_message = null!;
    private Label m_buttonText = null!;
    private Label m_customerId = null!;
    private Picture m_icon = null!;
    private Action? m_onClose;

    public void Open(
        string messageId, string titleId, Sprite? icon = null, Action? onClose = null, string? buttonId = null,
        bool showCustomerId = false)
    {
        if (IsClosing && !IsCallingBack)
        {
            // The last failure is still leaving; this one is told right after it, or its flow would never go on.
            m_onExitClosing += () => Open(messageId, titleId, icon, onClose, buttonId, showCustomerId);
            return;
        }

        m_message.SetText(messageId);
        m_title.SetText(titleId);
        m_buttonText.SetText(string.IsNullOrEmpty(buttonId) ? DefaultButton : buttonId);
        m_icon.Sprite = icon;
        m_icon.Object.SetActive(icon != null);
        m_title.Object.Parent!.SetActive(!string.IsNullOrEmpty(titleId));
        // Whoever told of the failure before this one still waits for its message to be read.
        m_onClose = IsOpening || IsOpened ? m_onClose + onClose : onClose;
        m_customerId.Object.SetActive(showCustomerId);
        if (showCustomerId)
            m_customerId.Text = CustomerText.Describe();
        Open();
    }

    public override void OnBackButtonPress()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        if (IsOpened)
            Close(m_onClose);
    }

    public override void DebugOpen()
    {
        Open("TID_NETWORK_ERROR_DESCRIPTION", "TID_TITLE_NETWORK_ERROR", Pictures.Get("icons/no_connection"), showCustomerId: true);
        m_customerId.Text = m_customerId.Text.Replace("ID: \n", "ID: * 12 345 678\n");
    }
}
