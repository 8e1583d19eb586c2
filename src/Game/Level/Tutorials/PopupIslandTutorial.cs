using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Somebody explains something, and a tap leads on.</summary>
public sealed partial class PopupIslandTutorial : PopupBase
{
    public enum Layout
    {
        Right = 0,
        Left = 1,
        Top = 2,
    }

    public bool IsCloseOnTap { get; set; }
    public bool IgnoreOnClosed { get; set; }
    public bool IgnoreOnTapped { get; set; }

    public void Open(string text, Action? tapped, Action? closed, bool blockClicks, bool showTapToContinue, bool invisibleOverlay) => tapped?.Invoke();

    public void SetBlockClicks(bool isOn)
    {
    }

    public void SetCharacterSide(Layout side)
    {
    }

    public void SetText(string text, bool showTapToContinue)
    {
    }
}
