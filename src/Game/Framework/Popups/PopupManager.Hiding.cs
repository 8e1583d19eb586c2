namespace Plumora.Game.Framework;

/// <summary>
/// Popups from which a level was begun. They wait out of sight until it is over, and meanwhile they are no open popups: the board can be
/// touched, and the back key isn't theirs.
/// </summary>
public partial class PopupManager
{
    private readonly List<PopupBase> m_hiddenPopups = [];

    public IReadOnlyList<PopupBase> HiddenPopups => m_hiddenPopups;

    /// <summary>Only for the popup itself.</summary>
    public void HidePopup(PopupBase popup)
    {
        m_openedPopups.Remove(popup);
        m_hiddenPopups.Add(popup);
        HideOverlay(popup);
        popup.Object.SetActive(false);
    }

    /// <summary>It stands where it was, at once; only for the popup itself.</summary>
    public void ShowPopup(PopupBase popup)
    {
        m_hiddenPopups.Remove(popup);
        ShowOverlay(popup);
        popup.Object.SetActive(true);
        popup.Object.MakeLast();
        Transition.Object.MakeLast();
        m_openedPopups.Add(popup);
    }

    /// <summary>Nobody comes back to them.</summary>
    public void CloseHiddenPopups()
    {
        foreach (var popup in m_hiddenPopups.ToArray())
            popup.Close();
    }
}
