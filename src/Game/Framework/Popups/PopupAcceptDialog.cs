namespace Plumora.Game.Framework;

/// <summary>A question with a yes and a no. The answer's callback runs once the popup has closed.</summary>
public sealed partial class PopupAcceptDialog : PopupBase
{
    private Action? m_onAccept;
    private Action? m_onReject;

    public void Open(Action? onAccept, Action? onReject)
    {
        m_onAccept = onAccept;
        m_onReject = onReject;
        Open();
    }

    public void OnAccept()
    {
        Sounds.ButtonPress();
        Answer(m_onAccept);
    }

    public void OnReject()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        Answer(m_onReject);
    }

    public override void OnBackButtonPress() => OnReject();

    private void Answer(Action? callback)
    {
        // A second answer would take the place of the first one's callback.
        if (IsClosing)
            return;
        Close(callback);
        m_onAccept = m_onReject = null;
    }
}
