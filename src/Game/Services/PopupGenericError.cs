using System.Text;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Tells the player of a failure. The flow that failed goes on from the callback, once the popup has closed.</summary>
public sealed partial class PopupGenericError : PopupBase
{
    private const string DefaultButton = "TID_BUTTON_OK";
    private const string KeyLastCustomerId = "LastCustomerId";
    private const string KeyPreviousCustomerId = "PreviousCustomerId";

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

        m_message.SetTextId(messageId);
        m_title.SetTextId(titleId);
        m_buttonText.SetTextId(string.IsNullOrEmpty(buttonId) ? DefaultButton : buttonId);
        m_icon.Sprite = icon;
        m_icon.Object.SetActive(icon != null);
        m_title.Object.Parent!.SetActive(!string.IsNullOrEmpty(titleId));
        m_onClose = onClose;
        m_customerId.Object.SetActive(showCustomerId);
        if (showCustomerId)
            m_customerId.Text = DescribeCustomer();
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
        m_customerId.Text = m_customerId.Text.Replace("* ", "* " + InGroups("12345678"));
    }

    private string DescribeCustomer()
    {
        string version = BuildConfig.BuildVersion + "." + BuildConfig.BuildRevision;
        if (Hatch.Services is not { } services)
            return version;
        var settings = World.Settings;
        string customer = services.Session?.GetCurrentPlayer().GetCustomerId() is { Length: > 0 } id
            ? InGroups(id)
            : "* " + InGroups(settings.GetText(KeyLastCustomerId));
        string previous = settings.GetText(KeyPreviousCustomerId);
        if (previous.Length > 0)
            previous = "(" + previous + ") ";
        return $"Customer ID: {customer}\n{previous}Ver: {version}";
    }

    /// <summary>1234567 reads 1 234 567.</summary>
    private static string InGroups(string id)
    {
        var grouped = new StringBuilder(id);
        for (int i = id.Length - 3; i > 0; i -= 3)
            grouped.Insert(i, ' ');
        return grouped.ToString();
    }
}
